/*
 * Shows a pattern's picture as a piece of fixed size and moves it with the finger, keeping the
 * distance between the two that was set at the start.
 */
#include "game/creative/decorating/DecorationDraggable.h"

#include "engine/draw/Camera.h"

namespace nibbets {

void DecorationDraggable::Init(std::shared_ptr<Sprite> sprite, glm::vec2 position, glm::vec2 touchOffset) {
  const auto size = sprite ? sprite->bounds().size() : glm::vec2(kSize);
  spriteRenderer->sprite = std::move(sprite);
  // The longer side becomes `kSize`: a picture of 3.6 by 1.8 units is scaled by 0.5.
  spriteRenderer->transform->setLocalScale(kSize / std::max(size.x, size.y));
  transform->setPosition({position, Z_POS});
  dragOffset = touchOffset;
  object->setActive(true);
}

void DecorationDraggable::MoveTo(glm::vec3 touchPos) {
  const glm::vec2 finger(Camera::main()->screenToWorld(touchPos));
  transform->setPosition({finger + dragOffset, Z_POS});
}

}  // namespace nibbets
