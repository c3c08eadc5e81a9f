/*
 * Copies the target's position to the element each frame, while the touch closest to the target is
 * held by drag handlers that do nothing.
 */
#include "game/backbone/windows/UIWorldPositionFollower.h"

#include "engine/draw/Camera.h"
#include "game/backbone/touches/TouchControls.h"

namespace nibbets {

void UIWorldPositionFollower::SetFollow(Ref<Transform> target) {
  followTarget = target;
  const auto place = target->position();
  if (const auto camera = Camera::main()) transform->setPosition(camera->screenToWorld(place));
  // Without a touch, the element still follows its target.
  if (const auto touch = TouchControls::Instance->GetClosestTouch(place)) TouchControls::Instance->AssignDragObjectToTouch(*touch, transform);
}

void UIWorldPositionFollower::onFrame() {
  if (followTarget) transform->setPosition(followTarget->position());
}

}  // namespace nibbets
