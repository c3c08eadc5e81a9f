/*
 * Gives a picture its blank paper when it is created and tells its size in units.
 */
#include "game/creative/drawing/Picture.h"

#include "game/creative/drawing/ColoringPart.h"

namespace nibbets {

void Picture::onCreated() {
  // Each picture gets a texture of its own, so paint on one never shows on another.
  const auto paper = std::make_shared<Texture>(static_cast<int>(CanvasSize.x), static_cast<int>(CanvasSize.y), Pixel(255));
  paper->apply();
  pictureCanvas->get<ColoringPart>()->texture = paper;
  drawAreaCollider = pictureCanvas->get<PolygonCollider2D>();
  if (disableBackground) pictureCanvas->transform->child(0)->object->setActive(false);
}

// Works with a hidden background, too, because only the scale of that child is read.
glm::vec2 Picture::Size() const { return pictureCanvas->transform->child(0)->localScale(); }

void Picture::describe(Type<Picture>& type) {
  type.field("pictureFrame", &Picture::pictureFrame).field("pictureCanvas", &Picture::pictureCanvas).field("CanvasSize", &Picture::CanvasSize);
  type.field("isPictureLocked", &Picture::isPictureLocked).field("disableBackground", &Picture::disableBackground);
}

}  // namespace nibbets
