/*
 * Loads the lines of a part, gives it colliders for touches and prepares a paint layer with as
 * many pixels as the lines. The texture has to be there before `onStarted`; without it only the
 * depth is set and `rt` stays empty, which the controller takes as a part that cannot be painted.
 * `ShowPaint` later brings the layer into view.
 */
#include "game/creative/drawing/ColoringPart.h"

#include "engine/physics/Collider2D.h"

namespace nibbets {

// The colliders follow the outline of the picture, so that a touch on its clear pixels misses the part.
void ColoringPart::onCreated() {
  if (picture.empty()) return;
  const auto sprite = Resources::load<Sprite>(picture);
  if (!sprite) return Log::error("ColoringPart - there is no picture \"" + picture + "\"");
  texture = sprite->texture;
  for (auto& outline : sprite->outline()) object->add<PolygonCollider2D>()->setPath(outline);
}

void ColoringPart::onStarted() {
  const auto place = transform->localPosition();
  // Later siblings lie nearer to the camera and cover earlier ones: sibling index 2 gives a depth
  // of -0.2.
  transform->setLocalPosition({place.x, place.y, static_cast<float>(transform->siblingIndex()) * -0.1f});
  if (!texture) return;
  rt = std::make_shared<RenderTexture>(texture->width(), texture->height(), "(runtime) paint");
  // Starts white, the colour that the eraser lays down.
  rt->clear(glm::vec4(1));
  rend->material().shader = "plain";
  rend->material().setMainTexture(texture);
  if (particlesRend) ShowParticles();
  if (!customScale) rend->transform->setLocalScale({texture->size() / PIXELS_PER_UNIT, 1});
}

void ColoringPart::ShowPaint() {
  rend->material().shader = "colouringPart";
  rend->material().setTexture("_ColorTex", rt);
}

void ColoringPart::ShowParticles() {
  rt2 = std::make_shared<RenderTexture>(texture->width(), texture->height(), "(runtime) particle mask");
  rt2->clear();
  const glm::vec2 place(transform->localPosition()), scale(rend->transform->localScale());
  particlesRend->shapeScale = scale;
  auto& material = particlesRend->material();
  material.setTexture("_MaskTex", rt2);
  material.setTexture("_Mask2Tex", texture);
  material.setNumbers("_PositionScale", {place, scale});
}

void ColoringPart::describe(Type<ColoringPart>& type) {
  type.field("picture", &ColoringPart::picture).field("rend", &ColoringPart::rend).field("customScale", &ColoringPart::customScale);
  type.field("particlesRend", &ColoringPart::particlesRend);
}

}  // namespace nibbets
