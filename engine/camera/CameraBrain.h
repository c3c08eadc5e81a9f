#pragma once

#include "engine/camera/VirtualCamera.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Sits on the main camera and lets it show what the active virtual camera sees. A scene that has something to do right
// after that switches it to manual and calls `update` itself, once a frame.
class CameraBrain : public Component {
 public:
  // Its place among the late hooks: what moves things that a camera follows comes earlier, and what follows the camera,
  // such as a sky, later.
  static constexpr int kLatePlace = 100;

  bool automatic = true;

  Ref<VirtualCamera> active() const { return VirtualCamera::active(); }
  void update();

  void onLate() override;
  static void describe(Type<CameraBrain>& type);
};

}  // namespace engine
