#pragma once

#include "engine/ui/TextInput.h"
#include "tools/qa/ABTestGroup.h"

namespace nibbets {

// The console's page about the test that this player takes part in. Testers can choose any test and variant, also ones
// that the configuration does not know.
class ContentAB : public Component {
 public:
  Ref<Label> current_test_id_label_text, current_variant_id_label_text;
  Ref<Transform> content;
  Ref<ABTestGroup> ab_test_group_prefab;
  Ref<TextInput> custom_test_input_field, custom_variant_input_field;
  Ref<Button> custom_test_assign_button;

  static void AssignTest(int test_id, int variant_id, const std::string& variant_parameters = "");

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<ContentAB>& type);

 private:
  void OnConfigStateChanged(int state);
  void ListTests();
  void OnTestAssigned(AppConfigABTest test, std::optional<AppConfigABTestVariant> variant);
  void OnCustomTestAssigned();
  void ShowCurrent();

  std::vector<Ref<ABTestGroup>> ab_test_groups;
  std::optional<int> _cached_current_test, _cached_current_variant;
};

}  // namespace nibbets
