#include "game/progression/albums/StickerUI.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets {

// Where the game shows no advertisements, the player finds the stickers that they would unlock in the album.
void StickerUI::SetSticker(Ref<StickerParameterSO> sticker) {
  StickerBase::SetSticker(sticker);
  const bool needsAd = sticker->state == StickerState::Empty && sticker->unlockRequirement == UnlockRequirement::Ad;
  if (needsAd && !AdServices::RewardedAdsEnabled()) StickerBookPopUp::Instance->ChangeStickerState(sticker, StickerState::Collected);
  Refresh();
}

void StickerUI::Refresh() {
  const bool isEmpty = stickerObject->state == StickerState::Empty;
  adLockImage->setActive(isEmpty && stickerObject->unlockRequirement == UnlockRequirement::Ad);
  stickerHolder->setSprite(isEmpty ? emptyStickerHolderSprite : activeStickerHolderSprite);
  stickerSlot->setSprite(isEmpty ? nullptr : stickerObject->sprite);
  stickerSlot->object->setActive(!isEmpty);
  StopPulsate();
  if (stickerObject->state == StickerState::Collected) Land();
  if (stickerObject->state == StickerState::Waiting) Pulsate();
}

// ---- Movement

// The state `Waiting` is only saved after the landing, so that an interrupted landing is played again the next time.
void StickerUI::Land() {
  transform->setLocalScale(initialScale);
  activePulsateTween = tween(object).scaleTo(1, spawnDuration).onComplete([this] {
    SoundManager::Play(&landSound);
    Pulsate();
    StickerBookPopUp::Instance->ChangeStickerState(stickerObject, StickerState::Waiting);
  });
}

void StickerUI::Pulsate() {
  StopPulsate();
  activePulsateTween = tween(object).scaleTo(targetPulsateScale, pulseDuration / 2).ease(Ease::InOutSine).thereAndBack();
}

void StickerUI::StopPulsate() {
  activePulsateTween.cancel();
  transform->setLocalScale(1);
}

// ---- The finger

void StickerUI::onPointerClick(const PointerEvent&) {
  SoundManager::Play(&clickSound);
  const auto state = stickerObject->state;
  if (state == StickerState::Empty && stickerObject->unlockRequirement == UnlockRequirement::Ad) WatchAd();
  if (state != StickerState::Waiting && state != StickerState::Viewed) return;
  if (StickerBookPopUp::Instance->OnStickerHolderClick(stickerObject)) StopPulsate();
}

// The callback keeps the sticker itself: another page may be open when the ad ends, with another sticker at this place.
void StickerUI::WatchAd() const {
  RewardedAd::Watch(AdLocation::KEYWORD_DRAG_ITEM, "unlock_a_sticker", [sticker = stickerObject](bool completed) {
    if (completed && StickerBookPopUp::Instance) StickerBookPopUp::Instance->OnAdWatched(sticker);
  });
}

void StickerUI::describe(Type<StickerUI>& type) {
  using S = StickerUI;
  type.base<StickerBase>().field("targetPulsateScale", &S::targetPulsateScale).field("initialScale", &S::initialScale);
  type.field("stickerHolder", &S::stickerHolder).field("emptyStickerHolderSprite", &S::emptyStickerHolderSprite);
  type.field("activeStickerHolderSprite", &S::activeStickerHolderSprite).field("adLockImage", &S::adLockImage);
  type.field("pulseDuration", &S::pulseDuration).field("spawnDuration", &S::spawnDuration);
  type.field("clickSound", &S::clickSound).field("landSound", &S::landSound);
}

}  // namespace nibbets
