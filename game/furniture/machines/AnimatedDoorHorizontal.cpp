/*
 * Draws the door by reading three curves at `currentValue` and handing the results to the material
 * of the visible side and to the strip along the moving edge. The sign of the width chooses the
 * side: above 0 the front, otherwise the back.
 */
#include "game/furniture/machines/AnimatedDoorHorizontal.h"

#include <cmath>

#include "game/story/StoryTimeManager.h"

namespace nibbets {

void AnimatedDoorHorizontal::describe(Type<AnimatedDoorHorizontal>& type) {
  using D = AnimatedDoorHorizontal;
  type.base<AnimatedDoor>().field("closedDoorPivot", &D::closedDoorPivot).field("openedDoorPivot", &D::openedDoorPivot);
  type.field("xOffset", &D::xOffset).field("meshSize", &D::meshSize).field("doorEdge", &D::doorEdge);
  type.field("animX", &D::animX).field("animY", &D::animY).field("shearY", &D::shearY);
}

void AnimatedDoorHorizontal::onCreated() {
  // Must come first: the base class draws the door at once, and `PlaceEdge` needs the strip's
  // original place and size.
  InitParameters();
  AnimatedDoor::onCreated();
  StoryTimeManager::OnStoryTimeFinished.add(this, &AnimatedDoorHorizontal::ResetOnSTEnd);
}

void AnimatedDoorHorizontal::InitParameters() {
  if (!doorEdge || !closedDoor) return;
  doorEdgePosition = doorEdge->transform->position();
  doorEdgeScale = doorEdge->transform->localScale();
  const auto& door = *closedDoor->transform;
  // The strip's distance from the left edge of the closed door: with the door at 5, a mesh of 2
  // and scale 1, that edge is at 4, and a strip at 4.1 gives 0.1.
  doorEdgeSnappingOffset = doorEdgePosition.x - (door.position().x - 0.5f * meshSize * door.localScale().x);
}

void AnimatedDoorHorizontal::UpdateDoorState() {
  const float width = animX.at(currentValue), rise = animY.at(currentValue), shorter = shearY.at(currentValue);
  const bool showsFront = width > 0;
  ShowFront(showsFront, !showsFront);
  if (!activeDoor) return;
  if (const auto material = activeDoor->sharedMaterial()) {
    material->setNumber("_Scale", std::abs(width));
    material->setNumber("_Shear", rise);
    material->setNumber("_YShear", shorter);
    material->setInteger("_PivotX", showsFront ? closedDoorPivot : openedDoorPivot);
    material->setNumber("_XOffset", xOffset);
  }
  PlaceEdge(width, rise, shorter);
}

// Puts `doorEdge` at the moving edge of the door. The narrower the door appears, the wider its edge.
void AnimatedDoorHorizontal::PlaceEdge(float width, float rise, float shorter) {
  if (!doorEdge || !closedDoor) return;
  const float scale = activeDoor->transform->localScale().x, toHinge = meshSize * 0.5f + xOffset;
  // With a mesh of 2, `xOffset` 1, scale 1 and the door at 5, width 1 puts the edge at 4, width
  // 0.5 at 5, and it nears the hinge at 6 as the width goes to 0.
  float x = activeDoor->transform->position().x + (xOffset - width * toHinge) * scale;
  if (width <= 0) x -= meshSize * closedDoor->transform->localScale().x;
  // Nothing when the door is seen flat, the full original width when it is seen from its edge.
  const float thickness = (1 - std::abs(width)) * doorEdgeScale.x;
  const float side = width < 0 ? -1.0f : 1.0f;
  doorEdge->transform->setPosition({x + thickness * doorEdgeSnappingOffset * side, doorEdgePosition.y + rise * toHinge * scale, doorEdgePosition.z});
  doorEdge->transform->setLocalScale({thickness, (1 - shorter * toHinge) * doorEdgeScale.y, doorEdgeScale.z});
}

void AnimatedDoorHorizontal::ResetOnSTEnd(const std::string&) {
  currentValue = startValue;
  UpdateDoorState();
}

}  // namespace nibbets
