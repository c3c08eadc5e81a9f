#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"

namespace engine {

class VirtualCamera;

enum class CameraStage { Framing, Confiner, Noise };

// A component beside a virtual camera that has its own say in where the camera goes.
class CameraExtension : public Component {
 public:
  // Called after each stage of an update, after `Framing` also when the camera frames nothing. May change `position`.
  virtual void afterStage(VirtualCamera& camera, CameraStage stage, glm::vec3& position) = 0;
};

}  // namespace engine
