/*
 * Links a touch on a surface's button to the window with its patterns. `RegisterDecoratable` has
 * to run first, since marking and opening both ask `decoratable` for its kind. A finished tap
 * marks this button, lets `DecorationController` unmark the former one and then opens the patterns
 * for that kind.
 */
#include "game/creative/decorating/DecoratableButton.h"

#include "game/creative/decorating/DecorateModePopUp.h"
#include "game/creative/decorating/DecorationController.h"
#include "game/creative/decorating/DecorationFloorParameterSO.h"
#include "game/creative/decorating/DecorationWallParameterSO.h"

namespace nibbets {

void DecoratableButton::RegisterDecoratable(Ref<IDecoratable> surface) {
  decoratable = surface;
  animator->setBool("Press", false);  // the last touch may have been dropped without `OnClickEnd`
  SetSelected(false);
  // `SetSelected(false)` has just set the "Deselect" trigger; clearing it keeps it from firing for
  // a button that was never chosen.
  ResetDeselectTrigger();
}

void DecoratableButton::SetSelected(bool selected) {
  const auto& controller = *DecorationController::Instance;
  const auto& kind = decoratable->ApplicableParameterType();
  // Kinds are compared by address; a surface of another kind keeps its sprite.
  if (&kind == &typeOf<DecorationWallParameterSO>()) renderer->sprite = selected ? controller.wallButtonSelectedSprite : controller.wallButtonSprite;
  if (&kind == &typeOf<DecorationFloorParameterSO>())
    renderer->sprite = selected ? controller.floorButtonSelectedSprite : controller.floorButtonSprite;
  if (!selected) animator->setTrigger("Deselect");
}

void DecoratableButton::OnClickEnd(glm::vec3) {
  auto& controller = *DecorationController::Instance;
  animator->setBool("Press", false);
  SetSelected(true);
  controller.SelectDecoratableButton(this);
  controller.popUpWindow->OpenMainWindow(decoratable->ApplicableParameterType());
  controller.popUpWindow->PlayUIClickSound();
}

void DecoratableButton::OnClickCanceled(glm::vec3) {
  animator->setBool("Press", false);
  // A cancelled touch on the chosen button leaves it marked.
  if (DecorationController::Instance->selectedButton != Ref<DecoratableButton>(this)) SetSelected(false);
}

void DecoratableButton::describe(Type<DecoratableButton>& type) {
  type.field("renderer", &DecoratableButton::renderer).field("animator", &DecoratableButton::animator);
}

}  // namespace nibbets
