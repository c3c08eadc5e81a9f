#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Shakes the view of a virtual camera, in the same way each time: by up to `amplitude` units to each side, with
// `frequency` changes of direction a second.
class CameraNoise : public Component {
 public:
  float amplitude = 0;
  float frequency = 0;

  glm::vec2 next(float seconds);

  static void describe(Type<CameraNoise>& type);

 private:
  float changes_ = 0;
};

}  // namespace engine
