#pragma once

#include <glm/glm.hpp>

#include "engine/input/Input.h"
#include "game/backbone/touches/ITouchable.h"

namespace engine {
class Transform;
}

namespace nibbets {

// Something that the player can pick up and move. Positions are screen pixels, packed as (x, y, 0).
class IDraggable : public ITouchable {
 public:
  // Whether the thing may be taken over now, by the player's finger (`isDrag`) or by another part of the game.
  virtual bool IsInterruptible(bool isDrag) = 0;
  virtual void OnDragStart(glm::vec3 touchPos) = 0;
  virtual void OnDragContinue(glm::vec3 touchPos, engine::TouchPhase phase) = 0;
  // The finger was lifted: the thing is dropped where it is.
  virtual void OnDragEnd(glm::vec3 touchPos) = 0;
  virtual void OnDragCanceled(glm::vec3 touchPos) = 0;
  virtual engine::Transform* GetTransform() = 0;
};

}  // namespace nibbets
