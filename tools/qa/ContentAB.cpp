/*
 * Shows the player's current test and variant, lists the configured tests and lets a tester switch
 * to another. Choices from the list arrive through OnTestAssigned(), typed ones through
 * OnCustomTestAssigned(), and both end in AssignTest(), which updates ABTesting and SavedData. The
 * labels are not told about a change: onFrame() compares them with ABTesting and picks it up.
 */
#include "tools/qa/ContentAB.h"

#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/configuration/ABTesting.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void ContentAB::describe(Type<ContentAB>& type) {
  type.field("current_test_id_label_text", &ContentAB::current_test_id_label_text)
      .field("current_variant_id_label_text", &ContentAB::current_variant_id_label_text)
      .field("content", &ContentAB::content)
      .field("ab_test_group_prefab", &ContentAB::ab_test_group_prefab)
      .field("custom_test_input_field", &ContentAB::custom_test_input_field)
      .field("custom_variant_input_field", &ContentAB::custom_variant_input_field)
      .field("custom_test_assign_button", &ContentAB::custom_test_assign_button);
}

void ContentAB::onCreated() {
  custom_test_assign_button->onClick.add(this, &ContentAB::OnCustomTestAssigned);
  AppConfig::OnStateChanged.add(this, &ContentAB::OnConfigStateChanged);
  // The configuration may have loaded before this page existed, and then no event would follow.
  // Passing in the current state covers that case.
  OnConfigStateChanged(AppConfig::state());
}

void ContentAB::OnConfigStateChanged(int state) {
  if (state == AppConfig::STATE_LOADED) ListTests();
}

void ContentAB::ListTests() {
  // The old rows go before the settings are checked, so a reload without tests leaves an empty
  // list, not outdated rows. The exchange also empties the member, so no reference to a destroyed
  // row remains.
  for (auto& group : std::exchange(ab_test_groups, {})) destroy(group->object);
  const auto& settings = AppConfig::settings();
  if (!settings || !settings->ab_tests || !settings->ab_tests->tests) return;
  for (auto& test : *settings->ab_tests->tests) {
    const auto group = ab_test_groups.emplace_back(instantiate(ab_test_group_prefab, content)->Init(test));
    group->ABTestAssignedEvent.add(this, &ContentAB::OnTestAssigned);
  }
}

void ContentAB::onFrame() {
  // Blank text counts as missing, but letters do enable the button; OnCustomTestAssigned() is what
  // checks for numbers.
  const auto isGiven = [](auto& field) { return !TextTools::trimmed(field->text()).empty(); };
  custom_test_assign_button->setInteractable(isGiven(custom_test_input_field) && isGiven(custom_variant_input_field));
  ShowCurrent();
}

void ContentAB::ShowCurrent() {
  const auto show = [](std::optional<int>& shown, int now, Label& label) {
    // The remembered value starts empty and so differs from any number, which makes the first
    // frame write the label, even for 0. After that, text is set only when the number changes.
    if (shown == now) return;
    shown = now;
    label.setText(std::to_string(now));
  };
  show(_cached_current_test, *ABTesting::test_id, *current_test_id_label_text);
  show(_cached_current_variant, *ABTesting::variant_id, *current_variant_id_label_text);
}

void ContentAB::OnTestAssigned(AppConfigABTest test, std::optional<AppConfigABTestVariant> variant) {
  if (variant)
    AssignTest(test.test_id, variant->variant_id, variant->parameters);
  else
    AssignTest(test.test_id, 0);
}

void ContentAB::OnCustomTestAssigned() {
  const auto test = NumberText::tryParse<int>(custom_test_input_field->text()),
             variant = NumberText::tryParse<int>(custom_variant_input_field->text());
  // Both inputs must parse before either field is cleared, so after a typing error the tester can
  // correct the text.
  if (!test || !variant) return;
  custom_test_input_field->setText("");
  custom_variant_input_field->setText("");
  AssignTest(*test, *variant);
}

// Sets the running values and the saved ones together, so they agree. The parameters are written
// even when the caller omits them, so those of the previous variant do not linger.
void ContentAB::AssignTest(int test_id, int variant_id, const std::string& variant_parameters) {
  ABTesting::test_id = test_id;
  ABTesting::variant_id = variant_id;
  ABTesting::variant_parameters = variant_parameters;
  SavedData::SetInt(ABTesting::KEY_AB_TEST_ID, test_id);
  SavedData::SetInt(ABTesting::KEY_AB_TEST_VARIANT_ID, variant_id);
  SavedData::SetString(ABTesting::KEY_AB_TEST_VARIANT_PARAMETERS, variant_parameters);
}

}  // namespace nibbets
