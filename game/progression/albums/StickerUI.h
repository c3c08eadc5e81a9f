#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/progression/albums/StickerBase.h"

namespace nibbets {

// One place on a page of the album. A new sticker lands on it, and then pulses until it has been looked at. Some stickers
// can be had for watching an advertisement.
class StickerUI : public StickerBase, public ClickHandler {
 public:
  glm::vec3 targetPulsateScale{1.05f, 1.05f, 1.05f};
  glm::vec3 initialScale{1.5f, 1.5f, 1.5f};  // from which a new sticker shrinks while it lands
  Ref<Image> stickerHolder;                  // the frame below the sticker
  std::shared_ptr<Sprite> emptyStickerHolderSprite, activeStickerHolderSprite;
  Ref<SceneObject> adLockImage;
  float pulseDuration = 1;     // seconds for growing and shrinking
  float spawnDuration = 0.4f;  // seconds for the landing
  SoundItem clickSound, landSound;

  void SetSticker(Ref<StickerParameterSO> sticker) override;
  void Refresh();
  void onPointerClick(const PointerEvent&) override;

  void onDisabled() override { StopPulsate(); }
  static void describe(Type<StickerUI>& type);

 private:
  void Land();
  void Pulsate();
  void StopPulsate();
  void WatchAd() const;

  Tween activePulsateTween;
};

}  // namespace nibbets
