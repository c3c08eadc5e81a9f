#pragma once

#include <glm/glm.hpp>

#include "engine/scene/Component.h"

namespace engine {

class VirtualCamera;

enum class CameraStage { Framing, Confiner, Noise };

// A component beside a virtual camera that has its own say in where the camera goes.
class CameraExtension : public Component {
 public:
  // After each stage of an update; `position` may be changed. The framing stage comes also when nothing is framed.
  virtual void afterStage(VirtualCamera& camera, CameraStage stage, glm::vec3& position) = 0;
};

}  // namespace engine
