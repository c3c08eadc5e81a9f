/*
 * Waits, checks and then repeats a slow pulse of the button. Egg currency, the loaded creatures,
 * the closing window and a first look after the start all lead to `TryShowAnim`, which starts
 * `ShowLater`, and that hands over to `Pulsate`. `isOpen` becomes true only after the wait, and
 * `StopAnim` clears it and puts the button back to scale 0.
 */
#include "game/progression/hints/PetsHint.h"

#include "engine/motion/TweenMaker.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/progression/hints/NewPetHint.h"

namespace nibbets {
namespace {

constexpr float kFirstLook = 0.3f;
constexpr float kButtonGrowTime = 0.4f, kButtonShrinkTime = 0.3f;
constexpr float kButtonPulseScale = 1.5f, kButtonPulseTime = 1;

void HideHands() {
  if (ActionHintManager::Instance) ActionHintManager::Instance->HideHints();
}

}  // namespace

void PetsHint::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  transform->setLocalScale(0);
  CurrencyManager::OnCurrencyUpdated.add(this, &PetsHint::OnCurrencyUpdated);
  PetsCollectionUI::OnOpen.add(this, &PetsHint::StopAnim);
  PetsCollectionUI::OnClose.add(this, &PetsHint::TryShowAnim);
  AnimalManager::OnAnimalManagerLoad.add(this, &PetsHint::TryShowAnim);
}

void PetsHint::onStarted() {
  after(kFirstLook, [this] { TryShowAnim(); });
}

// Disabling the button ends its routines, so the half-finished animation is reset.
void PetsHint::onDisabled() { StopAnim(); }

void PetsHint::OnCurrencyUpdated(const std::string& key, int) {
  if (key == NewPetHint::EggCurrency) TryShowAnim();
}

bool PetsHint::CanShow() const {
  if (!object->isActiveInHierarchy() || !NewPetHint::IsPetAvailableToPurchase(true)) return false;
  const auto hand = ActionHintManager::Instance ? ActionHintManager::Instance->GetActiveHint() : Ref<ActionHint>();
  // With `priority` 3, a hand of 2 holds the button back, while one of 3 or more gives way and is
  // hidden by `ShowLater`.
  if (hand && hand->priority < priority) return false;
  const auto& window = PetsCollectionUI::Instance;
  return !window || window->isOpen() == window->isMoving();  // the window is closed, or closing
}

void PetsHint::TryShowAnim() {
  if (!CanShow()) return StopAnim();
  if (isOpen) return;
  // A new event during the wait starts the 5 seconds afresh, so that two waits do not run side by
  // side.
  tryShowCoroutine.stop();
  tryShowCoroutine = start(ShowLater());
}

Routine PetsHint::ShowLater() {
  StopAnim();
  HideHands();
  co_await seconds(waitTime);
  // `StopAnim` does not end the wait, so the conditions are checked again here.
  if (!CanShow()) co_return;
  HideHands();
  isOpen = true;
  animCoroutine = start(Pulsate());
}

Routine PetsHint::Pulsate() {
  // One round takes about 10.4 seconds: 0.4 to grow, 5 in sight, then 5 in which the button
  // shrinks for 0.3 and stays away.
  while (isOpen) {
    transform->setLocalScale(0);
    descr = tween(object).scaleTo(1, kButtonGrowTime).ease(Ease::OutElastic).onComplete([this] {
      animInComplete = true;
      descr = tween(object).scaleTo(kButtonPulseScale, kButtonPulseTime).thereAndBack();
    });
    co_await until([this] { return animInComplete; });
    co_await seconds(waitTime);
    // Left set, it would let the next round pass `until` before the button has grown.
    animInComplete = false;
    descr.cancel();
    descr = tween(object).scaleTo(0, kButtonShrinkTime);
    co_await seconds(waitTime);
  }
}

void PetsHint::StopAnim() {
  descr.cancel();
  animCoroutine.stop();
  transform->setLocalScale(0);
  animInComplete = isOpen = false;
}

}  // namespace nibbets
