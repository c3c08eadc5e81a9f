/*
 * Shows one test as a row whose label is filled in from the configuration and whose button folds
 * the list of variants in and out. Init() creates one child per variant and listens to it, so a
 * press on a variant travels through OnVariantAssigned() to ABTestAssignedEvent, together with the
 * test. A test without variants is assigned directly, and the event then carries no variant.
 */
#include "tools/qa/ABTestGroup.h"

#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"

namespace nibbets {

void ABTestGroup::describe(Type<ABTestGroup>& type) {
  type.field("ab_test_variant_group_prefab", &ABTestGroup::ab_test_variant_group_prefab)
      .field("expanded_group_object", &ABTestGroup::expanded_group_object)
      .field("expand_button", &ABTestGroup::expand_button)
      .field("assign_test_button", &ABTestGroup::assign_test_button)
      .field("expand_button_text", &ABTestGroup::expand_button_text)
      .field("text_label", &ABTestGroup::text_label);
}

void ABTestGroup::onCreated() {
  expanded_group_object->setActive(false);
  expand_button->onClick.add(this, &ABTestGroup::OnExpandClicked);
  assign_test_button->onClick.add(this, &ABTestGroup::OnAssignClicked);
}

ABTestGroup* ABTestGroup::Init(const AppConfigABTest& test) {
  // A second call changes nothing; otherwise it would add every variant to the list again.
  if (std::exchange(_initialized, true)) return this;
  ab_test = test;
  const auto variants = test.variants.value_or(std::vector<AppConfigABTestVariant>());
  auto text = text_label->text();
  text = TextTools::replaced(text, TEMPLATE_TEST_ID, std::to_string(test.test_id));
  text = TextTools::replaced(text, TEMPLATE_TEST_COUNTRIES, test.enabled_countries);
  text = TextTools::replaced(text, TEMPLATE_TEST_PERCENTAGE, NumberText::write(test.percentage, "P2"));
  text_label->setText(TextTools::replaced(text, TEMPLATE_TEST_VARIANT_COUNT, std::to_string(variants.size())));
  for (auto& variant : variants)
    instantiate(ab_test_variant_group_prefab, expanded_group_object->transform)
        ->Init(variant)
        ->ABTestVariantAssignedEvent.add(this, &ABTestGroup::OnVariantAssigned);
  // Exactly one of the two buttons is visible: with 3 variants the expand button, with an empty or
  // absent list the assign button.
  expand_button->object->setActive(!variants.empty());
  assign_test_button->object->setActive(variants.empty());
  return this;
}

void ABTestGroup::OnExpandClicked() {
  // The first click turns false into true: grey button, minus sign, visible variants. The next
  // click restores white, the plus sign and the hidden list.
  _entry_expanded = !_entry_expanded;
  if (const auto image = expand_button->object->get<Image>()) image->setColour(_entry_expanded ? glm::vec4(0.5f, 0.5f, 0.5f, 1) : glm::vec4(1));
  expand_button_text->setText(_entry_expanded ? "-" : "+");
  expanded_group_object->setActive(_entry_expanded);
}

}  // namespace nibbets
