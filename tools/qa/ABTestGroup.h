#pragma once

#include "tools/qa/ABTestVariantGroup.h"

namespace nibbets {

// One of the tests that the configuration runs. Opening it shows its variants.
class ABTestGroup : public Component {
 public:
  Event<AppConfigABTest, std::optional<AppConfigABTestVariant>> ABTestAssignedEvent;
  Ref<ABTestVariantGroup> ab_test_variant_group_prefab;
  Ref<SceneObject> expanded_group_object;
  Ref<Button> expand_button, assign_test_button;
  Ref<Label> expand_button_text, text_label;  // the label's text in the scene is the template

  ABTestGroup* Init(const AppConfigABTest& test);
  void onCreated() override;
  static void describe(Type<ABTestGroup>& type);

 private:
  static constexpr const char *TEMPLATE_TEST_ID = "{TEST_ID}", *TEMPLATE_TEST_COUNTRIES = "{TEST_COUNTRIES}",
                              *TEMPLATE_TEST_PERCENTAGE = "{TEST_PERCENTAGE}", *TEMPLATE_TEST_VARIANT_COUNT = "{TEST_VARIANT_COUNT}";
  void OnExpandClicked();
  void OnAssignClicked() { ABTestAssignedEvent(ab_test, std::nullopt); }
  void OnVariantAssigned(AppConfigABTestVariant variant) { ABTestAssignedEvent(ab_test, variant); }

  AppConfigABTest ab_test;
  bool _entry_expanded = false;
  bool _initialized = false;
};

}  // namespace nibbets
