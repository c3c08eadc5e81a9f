/*
 * Runs a pointing hand with a coroutine and a per-frame mover that share `currentMoveState`,
 * `currentMoveType` and the two targets. `ShowHint` stores the targets and starts `Demonstrate`,
 * which places the hand, waits, grows it, lets it travel or pulse, and hides it before the next
 * round. `onFrame` does the travelling, and the coroutine learns of the arrival by asking
 * `HasArrived`.
 */
#include "game/progression/hints/ActionHint.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/camera/CameraExtentions.h"
#include "game/backbone/sounds/Hush.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/windows/UIManager.h"

namespace nibbets {
namespace {

constexpr float kInFront = -8;  // z position in front of everything in the house
constexpr float kGrowTime = 0.9f, kShrinkTime = 0.5f, kPulseTime = 1;
constexpr float kPulse = 0.8f;  // share of the hand's size to which it shrinks while it taps
constexpr float kNear = 0.1f;

glm::vec3 PlaceOf(const Ref<Transform>& thing, glm::vec3 offset) { return thing->position() + offset; }

// Windows and the hatching view lie over the hand, and the player may have scrolled away from it.
bool CanBeSeen(const Transform& hand) {
  const auto camera = Camera::main();
  const float fromMiddle = std::abs(hand.position().x - camera->transform->position().x);
  return fromMiddle < CameraExtentions::Extents(camera).x && !UIManager::IsHouseCovered() && !Hush::Covers(hand);
}

}  // namespace

void ActionHint::onCreated() {
  picture = transform->child(0)->object;
  transform->setLocalScale(0);
}

void ActionHint::Hide() {
  picture->setActive(false);
  SetShown(false);
}

void ActionHint::Show() {
  picture->setActive(true);
  SetShown(true);
}

void ActionHint::ShowHint(Ref<Transform> start, glm::vec3 startOffset, Ref<Transform> end, glm::vec3 endOffset, MoveType moveType,
                          float initialWaitTime, int hintPriority) {
  // Leaving here changes nothing, so a demonstration that already runs goes on.
  if (!start) return;
  priority = hintPriority;
  startTransform = start;
  fromOffset = startOffset;
  endTransform = end;
  toOffset = endOffset;
  // Without an end `HasArrived` is true at once, and a travelling hand would shrink as soon as it
  // had grown.
  currentMoveType = end ? moveType : Stacionary;
  demonstration.stop();
  demonstration = Component::start(Demonstrate(initialWaitTime));
}

void ActionHint::HideHint(const std::function<void()>& onComplete) {
  Hide();
  // The routine itself is not stopped here, because `Demonstrate` calls this between two rounds.
  currentTween.cancel();
  if (onComplete) onComplete();
}

Routine ActionHint::Demonstrate(float wait) {
  // Only the first round uses `wait`; later ones follow the pause of `animRepeatWait`.
  for (; HasTarget(); wait = 0) {
    currentTween.cancel();
    currentMoveState = Spawning;
    transform->setLocalScale(0);
    PlaceAt(PlaceOf(startTransform, fromOffset));
    co_await seconds(wait);
    // The target may have been destroyed during the wait.
    if (!HasTarget()) break;

    Show();
    if (CanBeSeen(*transform)) SoundManager::Play(&appearSound);
    GrowTo(1, kGrowTime, Ease::OutBack);
    co_await seconds(kGrowTime);

    // Until now the state is `Spawning`, which makes `onFrame` hold the hand at its start while it
    // grows.
    if (endTransform) currentMoveState = MovingToEnd;
    if (currentMoveType == OnlyForward) {
      auto arrived = [this] { return HasArrived(); };
      co_await until(arrived);
      currentMoveState = Ending;
      GrowTo(0, kShrinkTime, Ease::InBack);
      co_await seconds(kShrinkTime);
    } else {
      GrowTo(kPulse, kPulseTime, Ease::InOutSine);
      currentTween.thereAndBack();
      co_await seconds(animShowTime);
    }

    HideHint();
    co_await seconds(animRepeatWait);
  }
}

// `share` is relative to `defaultSize`, so the pulse goes down to 0.8 * 0.8 = 0.64. The earlier
// tween is cancelled so that two do not set the scale together.
void ActionHint::GrowTo(float share, float time, Ease ease) {
  currentTween.cancel();
  currentTween = tween(transform).scaleTo(defaultSize * share, time).ease(ease);
}

// ---- Where it is

// The hand also counts as arrived when its target has been destroyed, so that `Demonstrate` does not wait for ever.
bool ActionHint::HasArrived() const {
  if (!endTransform) return true;
  const auto way = glm::abs(glm::vec2(PlaceOf(endTransform, toOffset) - transform->position()));
  return way.x <= kNear && way.y <= kNear;
}

void ActionHint::onFrame() {
  const bool isOnItsWay = currentMoveType == OnlyForward && currentMoveState != Spawning;
  const auto& thing = isOnItsWay ? endTransform : startTransform;
  if (!HasTarget() && IsShown) Hide();
  if (!thing) return;
  const auto target = glm::vec2(PlaceOf(thing, isOnItsWay ? toOffset : fromOffset));
  const auto place = glm::vec2(transform->position()), way = target - place;
  const float length = glm::length(way), step = moveSpeed * Time::delta();
  // With a speed of 8 and a frame of 0.02 s the step is 0.16. A shorter way ends exactly on the
  // target, which also avoids dividing by a length of zero.
  PlaceAt({length <= step ? target : place + way / length * step, 0});
}

void ActionHint::PlaceAt(glm::vec3 position) { transform->setPosition({position.x, position.y, kInFront}); }

}  // namespace nibbets
