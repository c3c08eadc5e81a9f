#pragma once

#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// One step on a new player's way from the house into the jumper game and back.
class JumperDropEventSO : public DataAsset {
 public:
  std::string analyticsKey;
  std::vector<Ref<JumperDropEventSO>> parentEvents;  // this step counts only directly after one of these
  std::string addsSuffix;                            // appended to the analytics names of this and all later steps

  static void describe(Type<JumperDropEventSO>& type) {
    type.field("analyticsKey", &JumperDropEventSO::analyticsKey)
        .field("parentEvents", &JumperDropEventSO::parentEvents)
        .field("addsSuffix", &JumperDropEventSO::addsSuffix);
  }
};

}  // namespace nibbets
