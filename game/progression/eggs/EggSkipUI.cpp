/*
 * Runs the window in which the player shortens an egg's wait by watching an ad, with the time
 * before and after the skip shown together. Egg calls Init and then Open; while the window is
 * open, onFrame refreshes both times. A watched ad leads through OnAdFinished to Egg::SkipTimer,
 * and the window closes.
 */
#include "game/progression/eggs/EggSkipUI.h"

#include <algorithm>

#include "game/backbone/RewardedAd.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/progression/eggs/Egg.h"

namespace nibbets {
namespace {

using namespace std::chrono_literals;

// Serves both the time on display and the real skip, so the two agree: with 30 minutes left the
// window shows 30:00 and 10:00, with 15 left it shows 15:00 and 00:00.
constexpr auto kSkipped = 20min;
constexpr const char* kFirstSkin = "eggs/hamster egg";

std::unique_ptr<SkinController> Dress(const Ref<SkeletonGraphic>& egg) {
  egg->initialSkin = kFirstSkin;
  egg->initialise(true);
  return std::make_unique<SkinController>(Ref<Skeletal>(egg));
}

}  // namespace

void EggSkipUI::describe(Type<EggSkipUI>& type) {
  using E = EggSkipUI;
  type.base<UserInterfaceBase>();
  type.field("beforeText", &E::beforeText)
      .field("afterText", &E::afterText)
      .field("beforeFillBar", &E::beforeFillBar)
      .field("afterFillBar", &E::afterFillBar);
  type.field("beforeEgg", &E::beforeEgg).field("afterEgg", &E::afterEgg).field("uiClickSound", &E::uiClickSound);
  type.method("OnClickWatchAd", &E::OnClickWatchAd).method("PlayUIClickSound", &E::PlayUIClickSound);
}

// The window's object has to start active, so that both eggs in it get their skeletons; then it hides.
void EggSkipUI::onStarted() {
  skinControllerBefore = Dress(beforeEgg);
  skinControllerAfter = Dress(afterEgg);
  if (isOpen() || isMoving()) return;
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void EggSkipUI::Init(Ref<Egg> egg) {
  activeEgg = egg;
  SetAnimal(egg->GetAnimalKey());
  ShowTimes();
}

void EggSkipUI::onFrame() {
  if (isOpen() && !isMoving() && activeEgg) ShowTimes();
}

void EggSkipUI::ShowTimes() {
  const auto timer = activeEgg->GetTimer();
  // This call may complete the timer; the egg then becomes ready and closes this window before the
  // call returns.
  const auto left = timer->GetTimeLeft();
  SetTimeText(beforeFillBar, beforeText, *timer, left);
  SetTimeText(afterFillBar, afterText, *timer, left - std::chrono::seconds(kSkipped).count());
}

void EggSkipUI::SetAnimal(const std::string& key) {
  const auto skin = AnimalManager::Instance->GetFullSkinName(key);
  Log::info("Set Animal " + key + " " + skin);
  for (auto* controller : {skinControllerBefore.get(), skinControllerAfter.get()})
    if (controller) controller->SwapActiveSkin(skin);
}

void EggSkipUI::SetTimeText(Ref<SceneObject> bar, Ref<Label> label, Timer& timer, std::int64_t secondsLeft) {
  label->setText(AnimalTimer::TimeText(secondsLeft));
  bar->transform->setLocalScale({AnimalTimer::FillOf(timer, secondsLeft), 1, 1});
}

void EggSkipUI::PlayUIClickSound() { SoundManager::Play(&uiClickSound); }

void EggSkipUI::OnClickWatchAd() {
  PlayUIClickSound();
  // The window may be gone when the ad ends, so the callback tests its Ref before using it.
  RewardedAd::Watch(AdLocation::KEYWORD_PURCHASE_TIME_LIMIT, "speed_up_egg", [self = Ref<EggSkipUI>(this)](bool success) {
    if (self) self->OnAdFinished(success);
  });
}

void EggSkipUI::OnAdFinished(bool success) {
  if (!success) return;
  // A skip that uses up the time already closes the window from Egg::BecomeReady, so Close can be
  // called twice.
  if (activeEgg) activeEgg->SkipTimer(-kSkipped);
  Close();
}

}  // namespace nibbets
