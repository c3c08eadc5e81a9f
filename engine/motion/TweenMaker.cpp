/*
 * Turns requests such as moving, turning or fading an object into tweens that `Tweens` runs. The
 * start value is read when the method is called, not at the first step, and the end value is fixed
 * then too, except for a moving target. Transform closures keep a plain pointer and rely on the
 * tween ending with its owner. Anchored positions, colours and opacities go through `tweenPart`,
 * which copes with a missing component.
 */
#include "engine/motion/TweenMaker.h"

#include <cmath>
#include <glm/gtc/quaternion.hpp>

#include "engine/core/Log.h"
#include "engine/motion/Anchored.h"
#include "engine/motion/Tintable.h"

namespace engine {
namespace {

// Removes whole turns from the angle first, so that full circles end exactly where they began.
glm::quat aboutZ(float degrees) { return glm::angleAxis(glm::radians(std::fmod(degrees, 360.0f)), glm::vec3(0, 0, 1)); }

// Changes a part of an object by `change(part, t)`. When the object lacks the part, this logs a warning and the tween
// only takes its time, so that its completion still runs.
template <class Part, class Change>
Tween tweenPart(const Ref<SceneObject>& owner, Ref<Part> part, const char* what, float duration, Change change) {
  if (!part) Log::warning("Nothing on " + owner->path() + " has " + what + " to tween");
  // The part is looked up at each step, as it may vanish before its object does; the tween then
  // runs on without changing anything.
  return Tweens::start(owner, duration, [part, change](float t) {
    if (auto* present = part.get()) change(*present, t);
  });
}

}  // namespace

Tween TweenMaker::scaleTo(glm::vec3 scale, float duration) const {
  auto* transform = owner_->transform;
  return value(transform->localScale(), scale, duration, [=](glm::vec3 now) { transform->setLocalScale(now); });
}

Tween TweenMaker::moveTo(glm::vec3 position, float duration) const {
  auto* transform = owner_->transform;
  return value(transform->position(), position, duration, [=](glm::vec3 now) { transform->setPosition(now); });
}

Tween TweenMaker::moveXTo(float x, float duration) const {
  auto* transform = owner_->transform;
  return value(transform->position().x, x, duration, [=](float now) {
    // The present position is read at each step and just x is replaced, so a `moveYTo` can run on
    // the same object at the same time.
    const auto position = transform->position();
    transform->setPosition({now, position.y, position.z});
  });
}

Tween TweenMaker::moveYTo(float y, float duration) const {
  auto* transform = owner_->transform;
  return value(transform->position().y, y, duration, [=](float now) {
    const auto position = transform->position();
    transform->setPosition({position.x, now, position.z});
  });
}

Tween TweenMaker::moveTo(Ref<Transform> target, float duration) const {
  auto* transform = owner_->transform;
  // The start stays fixed while the end follows the target: from 0, with a target that has gone
  // from 10 to 20, half the way is 10. The target must exist at the call, as its position is read
  // there.
  return Tweens::start(owner_, duration, [=, from = transform->position(), to = target->position()](float t) mutable {
    // `to` keeps the last known place, which is why the lambda is mutable.
    if (target) to = target->position();
    transform->setPosition(glm::mix(from, to, t));
  });
}

Tween TweenMaker::moveLocalTo(glm::vec3 position, float duration) const {
  auto* transform = owner_->transform;
  // Works relative to the parent, so the object still goes along when its parent moves.
  return value(transform->localPosition(), position, duration, [=](glm::vec3 now) { transform->setLocalPosition(now); });
}

Tween TweenMaker::moveLocalYTo(float y, float duration) const {
  auto* transform = owner_->transform;
  return value(transform->localPosition().y, y, duration, [=](float now) {
    const auto position = transform->localPosition();
    transform->setLocalPosition({position.x, now, position.z});
  });
}

Tween TweenMaker::moveAnchoredTo(glm::vec2 position, float duration) const {
  const auto part = owner_->get<Anchored>();
  // The zero stands in when there is no rectangle; it isn't used, since `tweenPart` then skips the
  // change.
  const auto from = part ? part->anchoredPosition() : glm::vec2();
  return tweenPart(owner_, part, "an anchored position", duration,
                   [=](Anchored& rectangle, float t) { rectangle.setAnchoredPosition(glm::mix(from, position, t)); });
}

Tween TweenMaker::moveAnchoredXTo(float x, float duration) const {
  const auto part = owner_->get<Anchored>();
  const float from = part ? part->anchoredPosition().x : 0;
  return tweenPart(owner_, part, "an anchored position", duration, [=](Anchored& rectangle, float t) {
    // y is taken from the rectangle at each step, which leaves it free for a second tween.
    rectangle.setAnchoredPosition({glm::mix(from, x, t), rectangle.anchoredPosition().y});
  });
}

Tween TweenMaker::moveAnchoredYTo(float y, float duration) const {
  const auto part = owner_->get<Anchored>();
  const float from = part ? part->anchoredPosition().y : 0;
  return tweenPart(owner_, part, "an anchored position", duration, [=](Anchored& rectangle, float t) {
    rectangle.setAnchoredPosition({rectangle.anchoredPosition().x, glm::mix(from, y, t)});
  });
}

Tween TweenMaker::turnBy(float degrees, float duration) const {
  // The degrees are added without reduction: from 30, a turn by 720 runs to 750 and makes both
  // rounds.
  const float from = owner_->transform->localEuler().z;
  return turn(from, from + degrees, duration);
}

Tween TweenMaker::turnTo(float degrees, float duration) const {
  // An angle of 350 becomes -10, so turning to 0 covers 10 degrees. The target isn't reduced: from
  // 0, `turnTo(270)` goes the long way.
  return turn(std::remainder(owner_->transform->localEuler().z, 360.0f), degrees, duration);
}

Tween TweenMaker::turn(float from, float to, float duration) const {
  auto* transform = owner_->transform;
  const auto euler = transform->localEuler();
  // Keeps the tilt about x and y as it was at the call; the steps then change just the angle about
  // z. Changes that others make to the tilt meanwhile are overwritten.
  const glm::quat tilt(glm::radians(glm::vec3(euler.x, euler.y, 0)));
  return value(from, to, duration, [=](float now) { transform->setLocalRotation(aboutZ(now) * tilt); });
}

Tween TweenMaker::rollBy(float degrees, float duration) const {
  auto* transform = owner_->transform;
  const auto from = transform->localRotation();
  // Multiplying on the right turns about the object's own axis, before its starting rotation
  // applies; in `turn` the angle stands on the left and turns about the parent's z axis. Counting
  // from 0 makes the first place exactly `from`.
  return value(0.0f, degrees, duration, [=](float now) { transform->setLocalRotation(from * aboutZ(now)); });
}

Tween TweenMaker::colourTo(glm::vec4 colour, float duration) const {
  const auto part = owner_->get<Tintable>();
  const auto from = part ? part->colour() : glm::vec4(1);
  // Blends all four numbers, so the alpha of `colour` is reached as well.
  return tweenPart(owner_, part, "a colour", duration, [=](Tintable& seen, float t) { seen.setColour(glm::mix(from, colour, t)); });
}

Tween TweenMaker::fadeTo(float opacity, float duration) const {
  const auto part = owner_->get<Tintable>();
  // The end value is limited here and the blend once more at each step, because easings such as
  // `OutBack` pass 1: a fade from 0 to 1 would reach about 1.1 on its way.
  const float from = part ? part->opacity() : 1, to = glm::clamp(opacity, 0.0f, 1.0f);
  return tweenPart(owner_, part, "an opacity", duration,
                   [=](Tintable& seen, float t) { seen.setOpacity(glm::clamp(glm::mix(from, to, t), 0.0f, 1.0f)); });
}

}  // namespace engine
