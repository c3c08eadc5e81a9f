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
  float width = 0;  // the view is at least this wide: a narrow window shows more of the height instead
  float nearPlane = 0;
  float farPlane = 1000;

  float sizeAt(float aspect) const { return std::max(size, width / aspect / 2); }
  void validate();  // corrects sizes and planes with which nothing could be seen
  static void describe(Type<CameraLens>& type);
};

// One way to look at a scene: the normal view, the view that follows a dragged creature, and so on. The main camera
// shows what the active virtual camera sees. Framing, confiner, noise and extensions are components beside it.
//
// The camera's place is that of its object: code may write it at any time, and each update moves the object to the
// view, so that whatever hangs below it travels along.
class VirtualCamera : public Component {
 public:
  CameraLens lens;
  Ref<Transform> follow;  // without a target the camera stays where it is
  Ref<Transform> lookAt;  // has no effect, since a flat view does not turn

  // The enabled camera that was enabled last.
  static Ref<VirtualCamera> active();

  // Moves the camera by one step and returns its view.
  CameraView update(float aspect, float seconds);

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<VirtualCamera>& type);

 private:
  void tellExtensions(CameraStage stage, glm::vec3& position);
};

}  // namespace engine
