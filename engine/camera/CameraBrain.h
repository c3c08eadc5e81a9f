#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Sits on the main camera and lets it show what the active virtual camera sees. A scene that has to do something
// right after that sets `automatic` to false and calls `update` itself, once a frame.
class CameraBrain : public Component {
 public:
  // Order among the late hooks: components that move what a camera follows run before the brain, components that
  // follow the camera, such as a sky, after it.
  static constexpr int kLatePlace = 100;

  bool automatic = true;

  Ref<VirtualCamera> active() const { return VirtualCamera::active(); }
  void update();

  void onLate() override;
  static void describe(Type<CameraBrain>& type);
};

}  // namespace engine
