#pragma once

#include "engine/ui/Canvas.h"
#include "framework/Prelude.h"
#include "game/backbone/camera/CameraExtentions.h"

namespace nibbets {

// Keeps the part of the main canvas that no edge of the screen cuts off.
class CanvasSafeArea : public Component {
 public:
  static inline Single<CanvasSafeArea> Instance;

  Ref<UiRect> SafeAreaRect, borderLeft, borderRight;
  Ref<Canvas> canvas;

  // Half the width and height of what the camera shows.
  glm::vec2 GetCameraExtentsWithSafeArea(Ref<Camera> camera) const { return CameraExtentions::Extents(camera); }

  void onCreated() override {
    canvas = object->get<Canvas>();
    Instance.claim(this, Duplicate::RemoveComponent);
  }
  static void describe(Type<CanvasSafeArea>& type) {
    type.field("SafeAreaRect", &CanvasSafeArea::SafeAreaRect)
        .field("borderLeft", &CanvasSafeArea::borderLeft)
        .field("borderRight", &CanvasSafeArea::borderRight);
  }
};

}  // namespace nibbets
