#pragma once

#include "engine/camera/CameraView.h"
#include "engine/camera/ConfiningShape.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Keeps the whole view of a virtual camera inside a shape, while the confiner is enabled. Each update asks the shape
// anew.
class CameraConfiner : public Component {
 public:
  Ref<ConfiningShape> shape;

  // Centres the view on an axis where it is larger than the shape.
  void confine(CameraView& view) const;
  // Does nothing, since the confiner caches nothing; here for callers that announce a change of the shape.
  void invalidateCache() {}

  static void describe(Type<CameraConfiner>& type);
};

}  // namespace engine
