/*
 * Lets a sticker follow the finger and decides at the end of the drag whether it stays on the hat.
 * `OnDragStart` must come first, because it measures the offset that `OnDragContinue` adds to each
 * new position.
 */
#include "game/creative/hats/Sticker.h"

#include "engine/physics/Physics2D.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/hats/GameController.h"

namespace nibbets::HatDecoration {
namespace {

glm::vec2 WorldPoint(glm::vec3 touchPos) { return GameController::Instance->gameCam->screenToWorld({touchPos.x, touchPos.y, 0}); }

}  // namespace

// Asks `TouchControls` each time instead of keeping a flag, since touches can be cleared without a call of `OnDragEnd`.
bool Sticker::IsDragging() { return TouchControls::Instance->IsDraggingObject(Ref<IDraggable>(this)); }

void Sticker::OnDragStart(glm::vec3 touchPos) {
  // Without this offset the sticker's middle would jump to the finger. A sticker at (2, 1) touched
  // at (1.5, 1) gets (0.5, 0), so a finger at (3, 1) puts it at (3.5, 1).
  touchOffset = glm::vec2(transform->position()) - WorldPoint(touchPos);
  GameController::Instance->SortStamps(this);
}

void Sticker::OnDragContinue(glm::vec3 touchPos, TouchPhase) {
  transform->setPosition({WorldPoint(touchPos) + touchOffset, forceZ});
  GameController::Instance->wearer->LookAt(transform->position());
}

void Sticker::OnDragEnd(glm::vec3) {
  auto& game = *GameController::Instance;
  game.wearer->LookAhead();
  if (IsOverHat()) return;
  std::erase(game.activeStickers, Ref<Sticker>(this));
  SoundManager::Play(&DecorateRemoveItem);
  ApplyStamp();
}

// Only the middle of the sticker counts, so its edges may stick out.
bool Sticker::IsOverHat() const { return !Physics2D::point(transform->position(), Layers::mask({"Hat"}), 1).empty(); }

}  // namespace nibbets::HatDecoration
