#pragma once

#include "engine/camera/CameraView.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Lets a virtual camera go after its target, just far enough to have it within the dead zone of the view.
class CameraFraming : public Component {
 public:
  glm::vec3 trackedOffset{0};  // from the target to the point that is framed
  // Shares of the view's width and height, around its middle. 0 keeps the target in the middle; from 1 on the camera
  // does not follow on that axis.
  glm::vec2 deadZone{0};
  // Seconds in which all but a hundredth of the way is made good; 0 is at once.
  glm::vec2 damping{0};
  // Only for a group as the target: the view grows and shrinks between them to show all members.
  float minimumSize = 1;
  float maximumSize = 100;

  void frame(CameraView& view, const Transform& target, float seconds) const;

  static void describe(Type<CameraFraming>& type);
};

}  // namespace engine
