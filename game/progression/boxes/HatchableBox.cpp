/*
 * Runs a locked box from the moment it can be bought until its hatching view opens. `SetBoxState`
 * switches the hint and the particles, and `onFrame` lets an active box shine now and then. A tap
 * with enough currency starts `PayAndOpen`: a star flies to the box, the lock drops, one unit is
 * taken, and the derived class opens its view through `OpenHatching`. `isOpeningItem` is set
 * before the star leaves, so that further taps are refused meanwhile.
 */
#include "game/progression/boxes/HatchableBox.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/JumperDropTracker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/progression/hints/HintManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr const char* kShine = "_ShinePos";
constexpr float kShineTime = 0.7f, kLockTime = 0.5f;
constexpr int kShortestPause = 5, kLongestPause = 20;  // seconds between two shines

}  // namespace

void HatchableBox::onCreated() {
  // Includes inactive children, so the picture is found even if it is switched off at this moment.
  spriteRenderer = object->getInChildren<SpriteRenderer>(Inactive::Include);
  if (spriteRenderer) spriteRenderer->material().setNumber(kShine, shineSize.x);
  StoryTimeManager::OnStoryTimeStarted.add(this, &HatchableBox::StopBuyableParticles);
  StoryTimeManager::OnStoryTimeFinished.add(this, &HatchableBox::OnStoryFinished);
}

void HatchableBox::onDestroyed() {
  // The hint is kept by `HintManager` and not by the box, so it has to be removed here; the
  // manager may already be gone.
  if (HintManager::Instance) HintManager::Instance->RemoveHint(itemHint);
}

void HatchableBox::PutPictureOnGround() {
  if (!spriteRenderer || !spriteRenderer->sprite) return;
  // Lowers the picture by half its height in units: a height of 4 units gives a y of -2.
  spriteRenderer->transform->setLocalPosition({0, -spriteRenderer->sprite->texture->size().y / Sprite::kPixelsPerUnit * 0.5f, 0});
}

// ---- State

void HatchableBox::SetBoxState(bool active) {
  _isActive = active;
  // The animator and the hint follow `isSelected`, whereas particles and shine follow `active`.
  // Callers therefore have to set `isSelected` before this call.
  if (animator) animator->setBool("isActive", isSelected);
  if (HintManager::Instance) {
    // The check of `itemHint` keeps repeated calls from making a second hint; clearing it below
    // lets the next selection make a new one.
    if (!itemHint && isSelected)
      itemHint = HintManager::Instance->ShowItemHint(starPosition->position(), this, [](auto completed) { completed(true); });
    if (itemHint && !isSelected) {
      HintManager::Instance->RemoveHint(itemHint);
      itemHint = {};
    }
  }
  if (active)
    PlayBuyableParticles();
  else
    StopBuyableParticles();
  OnBoxStateChange(active);
}

void HatchableBox::PlayBuyableParticles() {
  // The particles are made on first use and played again afterwards.
  if (buyableParticles) return buyableParticles->play();
  const auto prefab = HintManager::Instance ? HintManager::Instance->buyableParticlesPrefab : Ref<SceneObject>();
  if (!prefab) return;
  const auto made = instantiate(prefab, transform);
  buyableParticles = made->get<ParticleSystem>();
  buyableParticles->radius = 3.5f;
  made->transform->setLocalPosition({0, 0, -0.25f});
}

void HatchableBox::StopBuyableParticles() {
  if (buyableParticles) buyableParticles->stop();
}

void HatchableBox::OnStoryFinished() {
  // A story stops the particles of every box, but only active ones start them again.
  if (_isActive) PlayBuyableParticles();
}

// Raises `OnBoxVisible` when the picture comes into view or leaves it. The picture is a separate object, so the box has to ask for
// its visibility in each frame.
void HatchableBox::TellVisible(bool visible) {
  if (visible == wasVisible) return;
  wasVisible = visible;
  OnBoxVisible(visible);
}

void HatchableBox::onFrame() {
  if (spriteRenderer) TellVisible(IsVisible());
  if (!_isActive) return;
  // The countdown stands still while the box is inactive. After a draw of 12, the next shine comes
  // once 12 seconds of active frames have passed.
  randomTime -= Time::delta();
  if (randomTime > 0) return;
  randomTime = static_cast<float>(Random::range(kShortestPause, kLongestPause));
  Shine();
}

void HatchableBox::Shine() {
  if (!spriteRenderer) return;
  spriteRenderer->material().setNumber(kShine, shineSize.x);
  // Holds the picture instead of the box and checks it at each step, since it may be destroyed
  // while the tween runs.
  shineDescr = tween(Ref<SceneObject>(object)).value(shineSize.x, shineSize.y, kShineTime, [picture = spriteRenderer](float place) {
    if (picture) picture->material().setNumber(kShine, place);
  });
}

void HatchableBox::CancelShine() { shineDescr.cancel(); }

// ---- Taps

// Ignores taps while something else is being opened: the player would pay for this box, but the hatching view would not open it.
void HatchableBox::OnTap() {
  const auto& view = HatchingUI::Instance;
  if (!(_isActive || isSelected) || ItemManager::Instance->isOpeningItem || StoryTimeManager::IsPlayingOrStarting()) return;
  if (view && (view->isOpen() || view->isMoving())) return;
  // One unit pays for the box. Without it, the purchase window opens only from stage 2,
  // `CollectableRewardCompleted`, on; a player at stage 1 gets no reaction.
  if (CurrencyManager::Instance->GetCurrencyAmount(HouseCollectables::Instance->rewardCurrency.name) >= 1)
    PayAndOpen();
  else if (TutorialManager::Instance->tutorialStage >= TutorialManager::CollectableRewardCompleted)
    OpenPurchasePopUp();
}

// Disables all touches; `HatchingUI` enables them again once it is open.
void HatchableBox::PayAndOpen() {
  auto& house = *HouseController::Instance;
  TutorialManager::Instance->HideClickItemHatchHint();
  ItemManager::Instance->isOpeningItem = true;
  StopBuyableParticles();
  TouchControls::Instance->EnableTouches(false);
  if (CanvasReferences::Instance) CanvasReferences::Instance->graphicRaycaster->receivesHits = false;
  JumperDropTracker::TrackJumperDropEventOnce(house.purchasedItemEventSO);

  const auto key = house.rewardCurrency.name;
  // Runs after the lock has faded, so the currency is taken directly before the hatching view
  // opens and not at the tap.
  const auto opened = [this, key] {
    CurrencyManager::Instance->SetLostCurrencyString(key + ";");
    CurrencyManager::Instance->ChangeCurrency(key, -1, false);
    OpenHatching();
  };
  // Both callbacks hold a `Ref` and check it, because the box may be destroyed while the star is
  // in flight.
  HouseUI::Instance->VisualItemMove(
      house.rewardCurrency.Icon(), HouseUI::Instance->GetCurrencyPos()->transform->position(), starPosition->position(), starScaleOverride,
      [self = Ref<HatchableBox>(this), opened] {
        if (self) self->RemoveLock(kLockTime, opened);
      },
      [self = Ref<HatchableBox>(this)] {
        if (self) SoundManager::Play(self->transform, &self->starGoesIntoLockSound);
      });
}

void HatchableBox::RemoveLock(float animTime, std::function<void()> onComplete) {
  SoundManager::Play(transform, &boxUnlockedSound);
  lockRemoved = true;
  tween(lockGraphic).moveLocalYTo(lockGraphic->transform->position().y - 1, animTime);
  // Both tweens take `animTime`, so it is enough that the fade alone reports the end; `onComplete`
  // then runs once.
  tween(lockGraphic).colourTo({1, 1, 1, 0}, animTime).onComplete([onComplete = std::move(onComplete)] {
    if (onComplete) onComplete();
  });
}

void HatchableBox::describe(Type<HatchableBox>& type) {
  using Self = HatchableBox;
  type.base<Tappable>().field("animator", &Self::animator).field("lockGraphic", &Self::lockGraphic);
  type.field("starPosition", &Self::starPosition).field("starScaleOverride", &Self::starScaleOverride);
  type.field("boxUnlockedSound", &Self::boxUnlockedSound).field("starGoesIntoLockSound", &Self::starGoesIntoLockSound);
}

}  // namespace nibbets
