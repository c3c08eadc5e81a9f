#pragma once

namespace engine {

// What a brain changes of the camera on its object, apart from its place. The camera looks along +z without tilt.
class SteeredCamera {
 public:
  virtual ~SteeredCamera() = default;
  virtual float size() const = 0;  // half the height of the view, in world units
  virtual void setSize(float size) = 0;
  virtual float aspect() const = 0;
  virtual float farPlane() const = 0;
  virtual void setFarPlane(float distance) = 0;
};

}  // namespace engine
