#pragma once

#include <algorithm>

#include "engine/camera/CameraView.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;
enum class CameraStage;

struct CameraLens {
  float size = 5;   // half the height of the view, in world units
  float width = 0;  // of the view, at least: a narrow window shows more of the height instead
  float nearPlane = 0;
  float farPlane = 1000;

  float sizeAt(float aspect) const { return std::max(size, width / aspect / 2); }
  void validate();  // makes sure that there is something to see
  static void describe(Type<CameraLens>& type);
};

// One way to look at a scene: the normal view, the view that goes after a dragged creature, and so on. The main camera
// shows what the active one sees. Framing, confiner, noise and extensions are components beside it.
//
// Its place is that of its object: code may write it at any time, and each update leaves it where the view is, so that
// whatever hangs below it travels along.
class VirtualCamera : public Component {
 public:
  CameraLens lens;
  Ref<Transform> follow;  // none: it stays where it is
  Ref<Transform> lookAt;  // kept for whoever reads it; a flat view does not turn

  // Of those that are switched on, the one that was switched on last.
  static Ref<VirtualCamera> active();

  // Moves it by one step and tells what it sees.
  CameraView update(float aspect, float seconds);

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<VirtualCamera>& type);

 private:
  void tellExtensions(CameraStage stage, glm::vec3& position);
};

}  // namespace engine
