/*
 * Plays the card's way in and out as a chain: the background darkens, the card rises, a tap lowers
 * it, the background fades and the object is switched off. Each step starts when the one before
 * completes, and `movement` holds the latest so that `HideNow` can stop it. While `inMovement` is
 * set, taps are ignored; while the object is active, `Show` refuses another sticker.
 */
#include "game/progression/albums/StickerPreview.h"

#include "engine/motion/TweenMaker.h"

namespace nibbets {

void StickerPreview::SetSticker(Ref<StickerParameterSO> sticker) {
  StickerBase::SetSticker(sticker);
  stickerSlot->setSprite(sticker->sprite);
  previewDescription->setText(sticker->description);
}

bool StickerPreview::Show(Ref<StickerParameterSO> sticker) {
  if (object->isActiveItself()) return false;
  // Puts the card at the bottom and the background at `startAlpha`, so that the animation begins
  // there whatever the scene has set.
  HideNow();
  SetSticker(sticker);
  object->setActive(true);
  inMovement = true;
  Fade(endAlpha, [this] { MoveCard(topPosition, [this] { inMovement = false; }); });
  return true;
}

void StickerPreview::onPointerClick(const PointerEvent&) {
  if (inMovement) return;
  inMovement = true;
  MoveCard(bottomPosition, [this] { Fade(startAlpha, [this] { HideNow(); }); });
}

void StickerPreview::HideNow() {
  // Cancelled first, so that a running step cannot move the card again after the reset.
  movement.cancel();
  inMovement = false;
  const auto colour = previewWindowBackground->colour();
  // Replaces the alpha only; the background keeps its own colour.
  previewWindowBackground->setColour({glm::vec3(colour), startAlpha});
  rectTransform->setAnchoredPosition({rectTransform->anchoredPosition().x, bottomPosition});
  object->setActive(false);
}

void StickerPreview::Fade(float alpha, std::function<void()> onComplete) {
  movement = tween(previewWindowBackground).fadeTo(alpha, fadeDuration).onComplete(std::move(onComplete));
}

void StickerPreview::MoveCard(float height, std::function<void()> onComplete) {
  movement = tween(rectTransform).moveAnchoredYTo(height, moveDuration).ease(Ease::InOutSine).onComplete(std::move(onComplete));
}

void StickerPreview::describe(Type<StickerPreview>& type) {
  using S = StickerPreview;
  type.base<StickerBase>().field("rectTransform", &S::rectTransform).field("previewWindowBackground", &S::previewWindowBackground);
  type.field("previewDescription", &S::previewDescription).field("topPosition", &S::topPosition).field("bottomPosition", &S::bottomPosition);
  type.field("startAlpha", &S::startAlpha).field("endAlpha", &S::endAlpha);
  type.field("moveDuration", &S::moveDuration).field("fadeDuration", &S::fadeDuration);
}

}  // namespace nibbets
