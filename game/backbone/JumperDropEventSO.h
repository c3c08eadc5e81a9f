#pragma once

#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// One step of a new player's way from the house into the jumper game and back.
class JumperDropEventSO : public DataAsset {
 public:
  std::string analyticsKey;
  std::vector<Ref<JumperDropEventSO>> parentEvents;  // those that may come directly before it
  std::string addsSuffix;                            // marks all later steps

  static void describe(Type<JumperDropEventSO>& type) {
    type.field("analyticsKey", &JumperDropEventSO::analyticsKey)
        .field("parentEvents", &JumperDropEventSO::parentEvents)
        .field("addsSuffix", &JumperDropEventSO::addsSuffix);
  }
};

}  // namespace nibbets
