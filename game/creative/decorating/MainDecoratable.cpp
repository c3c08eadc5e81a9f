/*
 * Ties a wall or floor to the state of its room. New patterns, overlays and buttons first have to
 * pass `IsInActiveRoom`, while `ApplyDecorationInstant` gets no such test here. Each surface
 * reports to `DecorationController` when it is created, and takes the template for its buttons
 * from there.
 */
#include "game/creative/decorating/MainDecoratable.h"

#include "game/creative/decorating/DecorationController.h"
#include "game/house/HouseAreas.h"

namespace nibbets {
namespace {

Ref<ActiveAreaConfinerController> ActiveArea() {
  return HouseAreas::Instance ? HouseAreas::Instance->activeAreaConfinerController : Ref<ActiveAreaConfinerController>();
}

}  // namespace

void MainDecoratable::onCreated() {
  DecoratableSurface::onCreated();
  if (!roomData) roomData = object->getInParents<RoomData>();
  // These are empty places at first. `ShowButton` fills one when its position lies in the open
  // area.
  buttons.resize(buttonLocalPositions.size());
  if (DecorationController::Instance) DecorationController::Instance->RegisterDecoratable(this);
}

bool MainDecoratable::IsInActiveRoom() const {
  // The overlap must exceed the limit, so a share of exactly 0.1 is not enough. Without a room or
  // an active area the answer is false.
  return roomData && roomData->isActive && ActiveArea() && ActiveArea()->CheckAreaWithinConfiner(mainRenderer->bounds()) > MIN_ACTIVE_AREA_OVERLAP;
}

bool MainDecoratable::ApplyNewDecoration(Ref<DecorationParameterSO> parameters, glm::vec2 startPoint, float time) {
  // The room is tested first, so a refused pattern never reaches the base class, and
  // `WallDecoratable` learns from the false to leave its border and baseboard alone.
  return IsInActiveRoom() && DecoratableSurface::ApplyNewDecoration(parameters, startPoint, time);
}

void MainDecoratable::ApplyOverlayColor(glm::vec4 color) {
  if (IsInActiveRoom()) DecoratableSurface::ApplyOverlayColor(color);
}

// ---- The buttons by which it is chosen

void MainDecoratable::EnableButtons(bool enable) {
  if (!IsInActiveRoom()) return;
  for (std::size_t place = 0; place < buttons.size(); ++place) {
    if (enable && ActiveArea()->CheckPointWithinConfiner(glm::vec2(transform->position()) + buttonLocalPositions[place]))
      ShowButton(place);
    else if (!enable && buttons[place])
      buttons[place]->object->setActive(false);
  }
}

// The button gets its parent only after it was made, so that it keeps its own size on a stretched surface.
void MainDecoratable::ShowButton(std::size_t place) {
  auto& button = buttons[place];
  if (!button) {
    button = instantiate(DecorationController::Instance->surfaceButtonTemplate);
    button->transform->setParent(transform);
    button->transform->setRotation(glm::quat(1, 0, 0, 0));
  }
  // Done at every showing, not just the first, so a changed entry in `buttonLocalPositions` also
  // moves a button that already exists.
  button->transform->setLocalPosition({buttonLocalPositions[place], 0});
  button->object->setActive(true);
  button->RegisterDecoratable(this);
}

void MainDecoratable::describe(Type<MainDecoratable>& type) {
  type.base<DecoratableSurface>().field("roomData", &MainDecoratable::roomData).field("buttonLocalPositions", &MainDecoratable::buttonLocalPositions);
}

}  // namespace nibbets
