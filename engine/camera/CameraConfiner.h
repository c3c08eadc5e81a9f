#pragma once

#include "engine/camera/CameraView.h"
#include "engine/camera/ConfiningShape.h"
#include "engine/scene/Component.h"

namespace engine {

template <class T>
class Type;

// Keeps the whole view of a virtual camera inside a shape, while it is enabled. The shape is asked at every update.
class CameraConfiner : public Component {
 public:
  Ref<ConfiningShape> shape;

  // Where the view is larger than the shape, it is centred.
  void confine(CameraView& view) const;
  // Nothing is kept that could be out of date; callers that changed the shape may say so all the same.
  void invalidateCache() {}

  static void describe(Type<CameraConfiner>& type);
};

}  // namespace engine
