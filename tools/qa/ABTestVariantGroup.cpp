/*
 * Fills in the label of one variant and reports a press on its button through
 * ABTestVariantAssignedEvent, with the copy of the variant that Init() keeps.
 */
#include "tools/qa/ABTestVariantGroup.h"

#include "engine/text/TextTools.h"

namespace nibbets {

void ABTestVariantGroup::describe(Type<ABTestVariantGroup>& type) {
  type.field("assign_button", &ABTestVariantGroup::assign_button).field("label_text", &ABTestVariantGroup::label_text);
}

ABTestVariantGroup* ABTestVariantGroup::Init(const AppConfigABTestVariant& variant) {
  // Keeps a repeated call from adding the click handler again, which would send the event twice
  // for one press.
  if (std::exchange(_initialized, true)) return this;
  ab_test_variant = variant;
  label_text->setText(TextTools::replaced(label_text->text(), TEMPLATE_TEST_VARIANT_ID, std::to_string(variant.variant_id)));
  assign_button->onClick.add(this, &ABTestVariantGroup::OnAssignClicked);
  return this;
}

}  // namespace nibbets
