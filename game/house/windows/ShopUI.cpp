/*
 * Runs the shop window and its timed gift. The gift is in one of two states, which
 * `EnableFreeReward` switches: ready, with star and pulsing button, or waiting, with a countdown.
 * While it waits, `onFrame` reads the timer through `UpdateFreeRewardTimerText`, which makes the
 * gift ready when the time is up. A click pays out, restarts the timer and goes back to waiting.
 */
#include "game/house/windows/ShopUI.h"

#include "engine/motion/TweenMaker.h"
#include "engine/text/NumberText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/windows/CurrencySlider.h"

namespace nibbets {

void ShopUI::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  UserInterfaceBase::onCreated();
  onFinishOpening = [this] { SetFarClipPlane(); };
}

void ShopUI::onStarted() {
  InitFreeReward();
  if (content) content->setAnchoredPosition(glm::vec2(0));
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void ShopUI::onFrame() {
  if (!rewardEnabled) UpdateFreeRewardTimerText();
}

void ShopUI::Open() {
  SoundManager::Play(&uiClickSound);
  if (isMoving()) return;
  // Opening an open shop closes it, so one button can serve for both.
  if (isOpen()) {
    GiveWayToHouse();
    TweenClose();
    return;
  }
  TweenOpen();
  transform->moveToBack();
  // Must follow the move of the shop itself, so that the bar ends up behind it in the order and is
  // drawn over it.
  if (currencySlider) currencySlider->transform->moveToBack();
}

void ShopUI::Close() {
  GiveWayToHouse();
  UserInterfaceBase::Close();
}

void ShopUI::GiveWayToHouse() {
  ResetFarClipPlane();
  if (currencySlider) currencySlider->transform->moveToFront();
}

// ---- The gift

void ShopUI::InitFreeReward() {
  freeRewardTimer = TimerManager::Instance->GetTimer(freeRewardTimerKey);
  // A player without a stored timer waits 300 seconds for the first gift; later ones take 1800.
  const bool isFirstTime = !freeRewardTimer;
  if (isFirstTime)
    ResetTimer(true);
  else
    freeRewardTimer->StartTimer();  // only a running timer is completed, and stays so
  EnableFreeReward(!isFirstTime && freeRewardTimer->IsDone());
}

void ShopUI::ResetTimer(bool firstTime) {
  bool wasCompleted = false;
  freeRewardTimer =
      TimerManager::Instance->AddTimer(freeRewardTimerKey, firstTime ? timerFirstTime : timerTime, TimerAddRule::OverrideTime, wasCompleted);
  freeRewardTimer->StartTimer();
  UpdateFreeRewardTimerText();
}

// `UpdateFreeRewardTimerText` calls `EnableFreeReward(true)` when the time is up, so it must come after the changes made here.
void ShopUI::EnableFreeReward(bool enable) {
  freeRewardStar->setActive(enable);
  freeRewardButton->setActive(enable);
  freeRewardTimerText->object->setActive(!enable);
  rewardEnabled = enable;
  Pulse(enable);
  UpdateFreeRewardTimerText();
  if (CurrencySlider::Instance) CurrencySlider::Instance->UpdateFreeRewardHint();
}

void ShopUI::Pulse(bool enable) {
  freeRewardDescr.cancel();
  if (!enable) return;
  const auto pulsing = freeRewardButton->transform->parent()->object;
  // A cancelled pulse can stop at a size in between, so the next one starts again from 1.
  pulsing->transform->setLocalScale(1);
  freeRewardDescr = tween(pulsing).scaleTo(1.1f, 1).thereAndBack();
}

void ShopUI::OnClickFreeReward() {
  if (freeRewardTimer && !freeRewardTimer->IsDone()) return;
  SoundManager::Play(&giftSound);
  CurrencyManager::Instance->AddCoins(freeRewardAmount, freeRewardButton->transform->position());
  SavedData::SetInt(SAVEDATA_KEY_FREE_REWARD, 1);
  // The timer must restart before the gift is disabled. `EnableFreeReward` shows the countdown and
  // reads the timer, and one that is still done would make the gift ready again at once.
  ResetTimer(false);
  EnableFreeReward(false);
}

// Changes no time itself: it only reads the timer again, and just while the window is active.
void ShopUI::SkipFreeRewardTimer() {
  if (object->isActiveInHierarchy()) UpdateFreeRewardTimerText();
}

void ShopUI::UpdateFreeRewardTimerText() {
  if (freeRewardTimer) remainingTime = freeRewardTimer->GetTimeLeft();
  // A visible label means that the gift is still waiting. `EnableFreeReward` hides it and then
  // calls back into this method, which ends there instead of looping.
  if ((!freeRewardTimer || remainingTime <= 0) && freeRewardTimerText->object->isActiveItself()) {
    freeRewardTimerText->object->setActive(false);
    EnableFreeReward(true);
    return;
  }
  freeRewardTimerText->setText(CountdownText(remainingTime));
}

// Hours are written only when there are some: 1800 gives 30:00 and 3725 gives 01:02:05. The tag
// gives all characters the same width, so the text keeps still while it counts.
std::string ShopUI::CountdownText(std::int64_t seconds) {
  const auto two = [](std::int64_t number) { return NumberText::write(number, "00"); };
  const auto hours = seconds / 3600;
  return "<mspace=0.6em>" + (hours > 0 ? two(hours) + ":" : "") + two(seconds % 3600 / 60) + ":" + two(seconds % 60);
}

void ShopUI::describe(Type<ShopUI>& type) {
  using S = ShopUI;
  type.base<UserInterfaceBase>();
  type.field("content", &S::content)
      .field("currencySlider", &S::currencySlider)
      .field("uiClickSound", &S::uiClickSound)
      .field("giftSound", &S::giftSound);
  type.field("freeRewardAmount", &S::freeRewardAmount).field("freeRewardStar", &S::freeRewardStar);
  type.field("freeRewardButton", &S::freeRewardButton).field("freeRewardTimerText", &S::freeRewardTimerText);
  type.method("Open", &S::Open).method("Close", &S::Close).method("OnClickFreeReward", &S::OnClickFreeReward);
}

}  // namespace nibbets
