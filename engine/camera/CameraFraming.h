#pragma once

#include "engine/camera/CameraView.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Lets a virtual camera follow its target, just far enough to have the target within the dead zone of the view.
class CameraFraming : public Component {
 public:
  glm::vec3 trackedOffset{0};  // from the target to the point that is framed
  // Shares of the view's width and height, around its middle. 0 keeps the target in the middle; from 1 on the camera
  // does not follow on that axis.
  glm::vec2 deadZone{0};
  // Seconds in which the camera closes 99 percent of a gap; 0 closes it at once.
  glm::vec2 damping{0};
  // Limits of the view's size when the target is a `TargetGroup`: the view grows and shrinks between them to show all
  // members.
  float minimumSize = 1;
  float maximumSize = 100;

  void frame(CameraView& view, const Transform& target, float seconds) const;

  static void describe(Type<CameraFraming>& type);
};

}  // namespace engine
