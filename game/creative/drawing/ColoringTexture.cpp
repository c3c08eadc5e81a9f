/*
 * Gives a picture an empty mask, sized by its own texture at the start or by the part that
 * `SetUpImage` lays it over.
 */
#include "game/creative/drawing/ColoringTexture.h"

namespace nibbets {

void ColoringTexture::onStarted() {
  if (!texture) return;
  rend->material().setMainTexture(texture);
  UpdateMaskTexture(texture->width(), texture->height());
}

// Replaces the old mask, so whatever was painted into it is gone.
void ColoringTexture::UpdateMaskTexture(int width, int height) {
  maskTexture = std::make_shared<RenderTexture>(width, height, "(runtime) mask");
  maskTexture->clear();
  rend->material().setTexture("_MaskTex", maskTexture);
}

// The part must already have its texture.
void ColoringTexture::SetUpImage(Ref<ColoringPart> part) {
  transform->setLocalScale({part->texture->size() / ColoringPart::PIXELS_PER_UNIT, 1});
  transform->setPosition(part->transform->position());
  UpdateMaskTexture(part->texture->width(), part->texture->height());
}

}  // namespace nibbets
