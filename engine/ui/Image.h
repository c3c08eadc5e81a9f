#pragma once

#include "engine/draw/Sprite.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ImageShape.h"
#include "engine/ui/Layouts.h"

namespace engine {

// A picture in the interface; without a sprite, a plain rectangle in its colour.
class Image : public Graphic, public HasContentSize {
 public:
  std::shared_ptr<Sprite> sprite() const { return sprite_; }
  void setSprite(std::shared_ptr<Sprite> sprite);
  bool isSliced() const { return sliced_; }  // a sliced picture keeps the thickness of its border
  void setSliced(bool sliced);
  bool preservesAspect() const { return preservesAspect_; }
  void setPreservesAspect(bool preserves);
  ImageFill fill() const { return fill_; }
  void setFill(ImageFill fill);
  // The visible share of the picture, when `fill` is not `Whole`.
  float fillAmount() const { return fillAmount_; }
  void setFillAmount(float amount);

  // Takes the size of the sprite: one unit a pixel.
  void setNativeSize() { rect().setSize(contentSize()); }
  glm::vec2 contentSize() const override { return sprite_ ? sprite_->nativeSize() : glm::vec2(0); }

  static void describe(Type<Image>& type);

 protected:
  void build(UiMesh& mesh, const Rect& area) override;
  const Texture* texture() const override { return sprite_ ? sprite_->texture.get() : nullptr; }

 private:
  std::shared_ptr<Sprite> sprite_;
  bool sliced_ = false;
  bool preservesAspect_ = false;
  ImageFill fill_ = ImageFill::Whole;
  float fillAmount_ = 1;
};

// Shows any texture in the interface, such as one that a camera paints, or a part of it.
class RawImage : public Graphic {
 public:
  std::shared_ptr<Texture> picture() const { return picture_; }
  void setPicture(std::shared_ptr<Texture> picture) { picture_ = std::move(picture); }
  const Rect& part() const { return part_; }  // 0…1 across the texture
  void setPart(Rect part);

  static void describe(Type<RawImage>& type);

 protected:
  void build(UiMesh& mesh, const Rect& area) override { mesh.addRect(area, part_); }
  const Texture* texture() const override { return picture_.get(); }

 private:
  std::shared_ptr<Texture> picture_;
  Rect part_{0, 0, 1, 1};
};

}  // namespace engine
