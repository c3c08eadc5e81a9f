#pragma once

#include <glm/glm.hpp>

#include "game/backbone/touches/ITouchable.h"

namespace engine {
class Transform;
}

namespace nibbets {

// Something that can be tapped. Positions are screen pixels, packed as (x, y, 0).
class IClickable : public ITouchable {
 public:
  virtual void OnClickStart(glm::vec3 touchPos) = 0;
  virtual void OnClickContinue(glm::vec3 touchPos) = 0;
  // The finger was lifted while the touch was still a tap.
  virtual void OnClickEnd(glm::vec3 touchPos) = 0;
  // The touch became a drag or a scroll, or touches were switched off.
  virtual void OnClickCanceled(glm::vec3 touchPos) = 0;
  virtual engine::Transform* GetTransform() = 0;
};

}  // namespace nibbets
