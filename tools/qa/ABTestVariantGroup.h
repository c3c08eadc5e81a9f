#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "framework/configuration/AppConfigRecords.h"

namespace nibbets {

// One variant of a test, and the button that puts this player into it.
class ABTestVariantGroup : public Component {
 public:
  Event<AppConfigABTestVariant> ABTestVariantAssignedEvent;
  Ref<Button> assign_button;
  Ref<Label> label_text;  // the label's text in the scene is the template

  ABTestVariantGroup* Init(const AppConfigABTestVariant& variant);
  static void describe(Type<ABTestVariantGroup>& type);

 private:
  static constexpr const char* TEMPLATE_TEST_VARIANT_ID = "{TEST_VARIANT_ID}";
  void OnAssignClicked() { ABTestVariantAssignedEvent(ab_test_variant); }
  AppConfigABTestVariant ab_test_variant;
  bool _initialized = false;
};

}  // namespace nibbets
