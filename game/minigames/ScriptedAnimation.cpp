/*
 * Plays one phase at a time, advanced by `onFrame` until it reaches its end and hands over to
 * `next_animation`. The sliding phase moves the hint hand, while the other two scale this
 * component's own object.
 */
#include "game/minigames/ScriptedAnimation.h"

namespace nibbets {
namespace {

constexpr float kSlidingSpeed = 120;  // units of the canvas in a second
constexpr float kExpanded = 1.25f;

}  // namespace

void ScriptedAnimation::SetAnimation(AnimationType animation, AnimationType next) {
  animation_type = animation;
  next_animation = next;
  beenHere = dissapear_expanded = false;
  if (animation == AnimationType::slide_up) GoToMiddle();
}

// Separate tests rather than a chain: a slide that hands over to `dissapear` gets its first step
// of scaling in the same frame.
void ScriptedAnimation::onFrame() {
  if (animation_type == AnimationType::slide_up) Slide();
  if (animation_type == AnimationType::dissapear) Disappear();
  if (animation_type == AnimationType::appear) Appear();
}

// A long frame may carry the hand past a marker, so positions are never compared for equality.
void ScriptedAnimation::Slide() {
  const auto hand = UiRect::of(hintHand.get());
  // At 120 units a second, a frame of 0.05 seconds moves the hand by 6 units.
  const float step = kSlidingSpeed * Time::delta();
  const auto place = hand->anchoredPosition() + glm::vec2(0, beenHere ? -step : step);
  hand->setAnchoredPosition(place);
  if (!beenHere && place.y >= hintTopPos->anchoredPosition().y) {
    beenHere = true;
    GoToMiddle();
  } else if (beenHere && place.y <= hintBottomPos->anchoredPosition().y) {
    animation_type = next_animation;
    hintHand->setActive(false);
    hintArrows->setActive(false);
  }
}

// Swells to 1.25 and then shrinks back to 1, where the phase ends. From scale 1 at speed 1 that
// takes about 0.25 seconds each way.
void ScriptedAnimation::Disappear() {
  const float step = dissapear_speed * Time::delta();
  scale += dissapear_expanded ? -step : step;
  transform->setLocalScale(scale);
  if (dissapear_expanded && scale <= 1) animation_type = next_animation;
  if (scale >= kExpanded) dissapear_expanded = true;
}

void ScriptedAnimation::Appear() {
  // The cap keeps a long frame from overshooting full size; growth begins at whatever scale was
  // last reached.
  scale = std::min(1.f, scale + appear_speed * Time::delta());
  transform->setLocalScale(scale);
  if (scale >= 1) animation_type = next_animation;
}

void ScriptedAnimation::describe(Type<ScriptedAnimation>& type) {
  using Self = ScriptedAnimation;
  type.field("hintHand", &Self::hintHand).field("hintArrows", &Self::hintArrows).field("hintTopPos", &Self::hintTopPos);
  type.field("hintMidPos", &Self::hintMidPos).field("hintBottomPos", &Self::hintBottomPos);
  type.field("dissapear_speed", &Self::dissapear_speed).field("appear_speed", &Self::appear_speed);
}

}  // namespace nibbets
