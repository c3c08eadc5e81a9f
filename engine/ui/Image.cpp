/*
 * Setters keep the settings and mark the mesh as outdated; `Graphic::mesh` then calls `build`
 * before the next drawing, where `Image` passes them to an `ImageShape`.
 */
#include "engine/ui/Image.h"

#include "engine/data/Resources.h"

namespace engine {

void Image::describe(Type<Image>& type) {
  type.base<Graphic>()
      .property("sprite", &Image::sprite, &Image::setSprite)
      .property("sliced", &Image::isSliced, &Image::setSliced)
      .property("preserveAspect", &Image::preservesAspect, &Image::setPreservesAspect)
      .property("fill", &Image::fill, &Image::setFill)
      .property("fillAmount", &Image::fillAmount, &Image::setFillAmount);
}

void Image::setSprite(std::shared_ptr<Sprite> sprite) {
  if (sprite == sprite_) return;
  sprite_ = std::move(sprite);
  redraw();
  // Only the sprite decides `contentSize`, so the other setters leave the layout as it is.
  Layout::outdated(*object);
}

void Image::setSliced(bool sliced) {
  sliced_ = sliced;
  redraw();
}

void Image::setPreservesAspect(bool preserves) {
  preservesAspect_ = preserves;
  redraw();
}

void Image::setFill(ImageFill fill) {
  fill_ = fill;
  redraw();
}

void Image::setFillAmount(float amount) {
  fillAmount_ = glm::clamp(amount, 0.0f, 1.0f);
  redraw();
}

void Image::build(UiMesh& mesh, const Rect& area) {
  ImageShape shape{.place = area, .sliced = sliced_, .preserveAspect = preservesAspect_, .fill = fill_, .amount = fillAmount_};
  // Without a sprite the shape's defaults stay: no border, so slicing has no effect, and a size of
  // 1 × 1, so preserving the aspect gives a square.
  if (sprite_) {
    shape.picture = sprite_->uv();
    shape.size = sprite_->nativeSize();
    shape.border = sprite_->border;
  }
  shape.addTo(mesh);
}

void RawImage::describe(Type<RawImage>& type) {
  type.base<Graphic>().property("picture", &RawImage::picture, &RawImage::setPicture).property("part", &RawImage::part, &RawImage::setPart);
}

void RawImage::setPart(Rect part) {
  part_ = part;
  // The part is baked into the mesh. The picture is not: `texture()` is asked at each paint.
  redraw();
}

}  // namespace engine
