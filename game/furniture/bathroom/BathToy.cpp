/*
 * Moves a toy between its shelf and the bath with a tween. `onCreated` records the shelf as parent
 * and local position, so it has to run before the first trip. Both trips go through `Travel`,
 * which switches the collider off and leaves it to the `arrived` callback to switch it on again.
 */
#include "game/furniture/bathroom/BathToy.h"

#include <cmath>

#include "engine/motion/TweenMaker.h"
#include "game/furniture/bathroom/Bath.h"

namespace nibbets {

void BathToy::describe(Type<BathToy>& type) {
  type.field("defaultBathLocalPosition", &BathToy::defaultBathLocalPosition).field("collider", &BathToy::collider);
}

void BathToy::onCreated() {
  spriteRenderer = object->get<Renderer>();
  if (!collider) collider = object->get<Collider2D>();
  originalParent = transform->parent();
  defaultOriginalLocalPosition = transform->localPosition();
}

void BathToy::GoToBath(Callback arrived) { Travel(Ref<Transform>(bath->transform), defaultBathLocalPosition, std::move(arrived)); }
void BathToy::GoHome(Callback arrived) { Travel(originalParent, defaultOriginalLocalPosition, std::move(arrived)); }

void BathToy::StopTravelling() {
  tweenDescr.cancel();
  if (spriteRenderer) spriteRenderer->sortingOrder = 0;
}

void BathToy::Travel(Ref<Transform> parent, glm::vec3 place, Callback arrived) {
  constexpr float kPace = 0.25f;  // seconds for a way of one unit
  tweenDescr.cancel();
  if (collider) collider->setEnabled(false);
  if (spriteRenderer) spriteRenderer->sortingOrder = 1;
  // `place` is in the parent's coordinates, so the new parent has to be set before the tween
  // starts.
  transform->setParent(parent);
  const float way = glm::distance(glm::vec2(transform->localPosition()), glm::vec2(defaultBathLocalPosition));
  // The root shortens long ways: 4 units take 0.25 * 2 = 0.5 seconds, 16 units only 1 second.
  tweenDescr = tween(object).moveLocalTo(place, kPace * std::sqrt(way)).ease(Ease::InOutSine).onComplete([this, arrived = std::move(arrived)] {
    if (spriteRenderer) spriteRenderer->sortingOrder = 0;
    if (arrived) arrived();
  });
}

}  // namespace nibbets
