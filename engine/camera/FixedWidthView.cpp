/*
 * Enlarges the object's camera when the window is narrower than the scene was made for, and writes
 * only on a change.
 */
#include "engine/camera/FixedWidthView.h"

#include "engine/draw/Camera.h"
#include "engine/types/Type.h"

namespace engine {

void FixedWidthView::onCreated() {
  height_ = transform->position().y;
  fit();
}

void FixedWidthView::fit() {
  const auto camera = object->get<Camera>();
  if (!camera) return;
  const float wanted = fitted(size, aspect, camera->aspect());
  if (camera->size == wanted) return;
  camera->size = wanted;
  if (!growsUpwards) return;
  const auto place = transform->position();
  // With size 5 and wanted 6.67 the centre rises by 1.67, so the lower edge stays at height_ - 5.
  transform->setPosition({place.x, height_ + wanted - size, place.z});
}

void FixedWidthView::describe(Type<FixedWidthView>& type) {
  type.field("size", &FixedWidthView::size).field("aspect", &FixedWidthView::aspect).field("growsUpwards", &FixedWidthView::growsUpwards);
}

}  // namespace engine
