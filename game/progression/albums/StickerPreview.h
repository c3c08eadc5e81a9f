#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvent.h"
#include "game/progression/albums/StickerBase.h"

namespace nibbets {

// A large card with one sticker, which rises before the darkened album. A tap anywhere sends it down again.
class StickerPreview : public StickerBase, public ClickHandler {
 public:
  Ref<UiRect> rectTransform;  // the card
  Ref<Image> previewWindowBackground;
  Ref<Label> previewDescription;
  float topPosition = 0, bottomPosition = 0;  // where the card is while shown, and while hidden
  float startAlpha = 0, endAlpha = 0.8f;
  float moveDuration = 0.3f, fadeDuration = 0.25f;

  // False while another sticker is shown.
  bool Show(Ref<StickerParameterSO> sticker);
  void HideNow();
  void SetSticker(Ref<StickerParameterSO> sticker) override;
  void onPointerClick(const PointerEvent&) override;

  static void describe(Type<StickerPreview>& type);

 private:
  void Fade(float alpha, std::function<void()> onComplete);
  void MoveCard(float height, std::function<void()> onComplete);

  Tween movement;
  bool inMovement = false;
};

}  // namespace nibbets
