/*
 * Draws an egg's countdown bubble: its text, its bar and its size. StartTimer takes a timer from
 * TimerManager and shows the bubble; onFrame then moves scale between 0 and 1 and refreshes the
 * text while the bubble is shown. A skip sets animating_, which suspends that work until
 * FinishSkip ends the animation, but hiding goes on even then.
 */
#include "game/progression/eggs/AnimalTimer.h"

#include <algorithm>
#include <cstdio>

#include "engine/motion/TweenMaker.h"
#include "game/backbone/TimerManager.h"

namespace nibbets {
namespace {

constexpr float kSkipTime = 1;  // seconds for each step of the animation of a skip
constexpr float kSkipScale = 0.8f;
constexpr std::int64_t kMinute = 60, kHour = 60 * kMinute;

// Counts a time that is over as one second, so that the bar of the timer never jumps back to empty.
float AtLeastOne(std::int64_t seconds) { return static_cast<float>(std::max<std::int64_t>(seconds, 1)); }

}  // namespace

void AnimalTimer::describe(Type<AnimalTimer>& type) {
  using A = AnimalTimer;
  type.field("mask", &A::mask).field("text", &A::text).field("timeToAnimate", &A::timeToAnimate).field("curve", &A::curve);
  type.field("finalScale", &A::finalScale).field("bubblePositions", &A::bubblePositions).field("EggSkipParticle", &A::EggSkipParticle);
}

void AnimalTimer::onCreated() {
  SetBubblePosition(bubblePosition);
  transform->setLocalScale(0);
}

// wasCompleted tells the caller that the time was already over. The bubble is shown even then, and
// Egg::Init hides it again through BecomeReady.
AnimalTimer::TimerPointer AnimalTimer::StartTimer(const std::string& key, Timer::TimeSpan span, bool& wasCompleted) {
  timer = TimerManager::Instance->AddTimer(key, span, TimerAddRule::Cancel, wasCompleted);
  timer->StartTimer();
  Show();
  return timer;
}

// ---- Size and place of the bubble

void AnimalTimer::Show() {
  isShowing_ = true;
  scale = transform->localScale().x;
}

void AnimalTimer::Hide() {
  isShowing_ = false;
  scale = transform->localScale().x;
}

void AnimalTimer::SetBubblePosition(BubblePosition position) {
  bubblePosition = position;
  const auto place = static_cast<std::size_t>(position);
  if (place < bubblePositions.size()) transform->setLocalPosition(bubblePositions[place]);
}

void AnimalTimer::ApplyScale() { transform->setLocalScale(finalScale * std::clamp(curve.at(scale), 0.0f, 1.0f)); }

void AnimalTimer::onFrame() {
  // With 0.4 seconds and a frame of 0.02 the step is 0.05, so growing takes about 20 frames; a
  // time of zero makes it one step.
  const float step = timeToAnimate > 0 ? Time::delta() / timeToAnimate : 1;
  if (!isShowing_) {
    if (scale <= 0) return transform->setLocalScale(0);
    scale -= step;
    return ApplyScale();
  }
  // Leaves size and text to the animation of the skip, so the old time stays visible until the
  // bubble has shrunk.
  if (animating_) return;
  UpdateText();
  if (scale >= 1) return transform->setLocalScale(finalScale);
  scale += step;
  ApplyScale();
}

// ---- Text and bar

std::string AnimalTimer::TimeText(std::int64_t seconds) {
  const auto left = std::max<std::int64_t>(seconds, 0);
  char text[32];
  if (left >= kHour)
    std::snprintf(text, sizeof text, "%02lld:%02lld:%02lld", static_cast<long long>(left / kHour), static_cast<long long>(left % kHour / kMinute),
                  static_cast<long long>(left % kMinute));
  else
    std::snprintf(text, sizeof text, "%02lld:%02lld", static_cast<long long>(left / kMinute), static_cast<long long>(left % kMinute));
  return std::string("<mspace=0.6em>") + text;
}

float AnimalTimer::FillOf(const Timer& timer, std::int64_t secondsLeft) {
  // With 300 of 1200 seconds left this gives 1 - 300 / 1200 = 0.75; more time left than the whole
  // span gives 0.
  return std::clamp(1 - AtLeastOne(secondsLeft) / AtLeastOne(timer.GetTargetTime() - timer.GetStartTime()), 0.0f, 1.0f);
}

// `GetTimeLeft` completes a timer whose time is over, so the egg may become ready during this call.
void AnimalTimer::UpdateText() {
  if (!timer) return;
  const auto left = timer->GetTimeLeft();
  if (left == 0) Hide();
  if (text) text->setText(TimeText(left));
  if (mask) mask->transform->setLocalScale({FillOf(*timer, timer->GetTargetTime() - Time::unixSeconds()), 1, 1});
}

// ---- Skipping time

void AnimalTimer::SkipTimer(const std::string& key, Timer::TimeSpan span, bool& wasCompleted) {
  TimerManager::Instance->AddTimer(key, span, TimerAddRule::ExtendTime, wasCompleted);
  if (!isShowing_) return;  // without a visible bubble there is nothing to animate
  animating_ = true;
  // Shrinks for one second, shows the new time and holds it for another, then grows back during a
  // third.
  tween(Ref<SceneObject>(object)).scaleTo(kSkipScale, kSkipTime).ease(Ease::OutBack).onComplete([this] {
    if (EggSkipParticle) EggSkipParticle->play();
    UpdateText();
    after(kSkipTime, [this] { FinishSkip(); });
  });
}

void AnimalTimer::FinishSkip() {
  if (isShowing_) UpdateText();
  // UpdateText can hide the bubble, so the flag is tested afresh. animating_ must be cleared on
  // this path too, or the bubble would stay frozen after the next Show and the egg would offer no
  // further skip.
  if (!isShowing_) {
    animating_ = false;
    return;
  }
  tween(Ref<SceneObject>(object)).scaleTo(finalScale, kSkipTime).ease(Ease::InBack).onComplete([this] { animating_ = false; });
}

}  // namespace nibbets
