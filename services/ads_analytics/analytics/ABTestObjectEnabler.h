#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Marks a thing that only players of one variant see: at present nobody does.
class ABTestObjectEnabler : public Component {
 public:
  int testID = 0, variantID = 0;
  void onCreated() override { object->setActive(false); }
  static void describe(Type<ABTestObjectEnabler>& type) {
    type.field("testID", &ABTestObjectEnabler::testID).field("variantID", &ABTestObjectEnabler::variantID);
  }
};

}  // namespace nibbets
