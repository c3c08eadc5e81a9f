#pragma once

#include "engine/draw/Camera.h"
#include "framework/Prelude.h"

namespace nibbets {

// How much of the world a camera shows. All cameras of the game look straight ahead.
class CameraExtentions {
 public:
  static glm::vec2 Extents(Ref<Camera> camera);  // half the width and height
  static glm::vec2 BoundsMin(Ref<Camera> camera) { return glm::vec2(camera->transform->position()) - Extents(camera); }
  static glm::vec2 BoundsMax(Ref<Camera> camera) { return glm::vec2(camera->transform->position()) + Extents(camera); }
  static float GetScreenToWorldHeight() { return 2 * Corner().y; }
  static float GetScreenToWorldWidth() { return 2 * Corner().x; }

 private:
  static glm::vec3 Corner() { return Camera::main()->viewportToWorld({1, 1, 0}); }
};

}  // namespace nibbets
