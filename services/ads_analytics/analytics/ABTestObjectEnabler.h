#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Marks an object for players of one test variant only. No variant is in use, so the object is always hidden.
class ABTestObjectEnabler : public Component {
 public:
  int testID = 0, variantID = 0;
  void onCreated() override { object->setActive(false); }
  static void describe(Type<ABTestObjectEnabler>& type) {
    type.field("testID", &ABTestObjectEnabler::testID).field("variantID", &ABTestObjectEnabler::variantID);
  }
};

}  // namespace nibbets
