/*
 * Runs a bubble that can be used again and again. `StartLifetime` draws its random values, the
 * first frame shows it, and each further frame drifts it until its time is up or a finger touches
 * it. `EndLifetime` then starts the explosion, and `OnExplosionFinished` switches the object off
 * instead of destroying it. `SetReward` belongs after `StartLifetime`, which would otherwise
 * replace the depth and size chosen for the reward.
 */
#include "game/furniture/machines/Bubble.h"

#include <cmath>

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"

namespace nibbets {
namespace {

// A value of 2 with a variance of 0.25 gives something from 1.5 to 2.5.
float Varied(float value, float variance) { return value * (1 + Random::range(-variance, variance)); }

}  // namespace

void Bubble::describe(Type<Bubble>& type) {
  using B = Bubble;
  type.field("spriteRenderer", &B::spriteRenderer).field("animator", &B::animator).field("sphereCollider", &B::sphereCollider);
  type.field("lifetimeVariance", &B::lifetimeVariance).field("initialLocalScale", &B::initialLocalScale).field("scaleVariance", &B::scaleVariance);
  type.field("colliderRadiusMultiplier", &B::colliderRadiusMultiplier)
      .field("initialSpeed", &B::initialSpeed)
      .field("speedVariance", &B::speedVariance);
  type.field("initialAmplitudeX", &B::initialAmplitudeX)
      .field("initialAmplitudeY1", &B::initialAmplitudeY1)
      .field("initialAmplitudeY2", &B::initialAmplitudeY2);
  type.field("initialPeriodX", &B::initialPeriodX).field("initialPeriodY1", &B::initialPeriodY1).field("initialPeriodY2", &B::initialPeriodY2);
  type.field("amplitudeVariance", &B::amplitudeVariance)
      .field("periodVariance", &B::periodVariance)
      .field("initialImpulseSpeed", &B::initialImpulseSpeed);
  type.field("impulseSpeedVariance", &B::impulseSpeedVariance).field("ImpulseSpeedCurve", &B::ImpulseSpeedCurve);
  type.field("fadeInAnimationEnabled", &B::fadeInAnimationEnabled).field("fadeInStartAlphaFrom", &B::fadeInStartAlphaFrom);
  type.field("fadeInAnimationTime", &B::fadeInAnimationTime).field("scaleInAnimationEnabled", &B::scaleInAnimationEnabled);
  type.field("scaleInAnimationTime", &B::scaleInAnimationTime).field("rewardDepthModifier", &B::rewardDepthModifier);
  type.field("noRewardDepthRange", &B::noRewardDepthRange).field("withRewardDepthRange", &B::withRewardDepthRange);
  type.field("bubbleAppears", &B::bubbleAppears).field("bubblePop", &B::bubblePop).method("OnExplosionFinished", &B::OnExplosionFinished);
}

// Remembered once, because `Appear` changes the sprite's alpha and needs the original as the end
// of its fade.
void Bubble::onCreated() { opacity = spriteRenderer->colour().a; }

// ---- A new life

void Bubble::StartLifetime(float lifetimeDuration, float initialRisingLength, bool startingImpulse) {
  // Hidden until `Appear` runs in the first frame.
  spriteRenderer->setEnabled(false);
  randomBubbleDepthModifier = Random::range(noRewardDepthRange.x, noRewardDepthRange.y);
  lifetimeRemaining = Varied(lifetimeDuration, lifetimeVariance);
  initialRisingRemaining = initialRisingLength;
  risingOffset = 0;
  SetSize(Varied(initialLocalScale, scaleVariance));
  // The random sign sends some bubbles to the left and others to the right.
  m_speed = Varied(initialSpeed, speedVariance) * (Random::range(0, 2) == 0 ? -1.0f : 1.0f);
  swingX = MakeSwing(initialAmplitudeX, initialPeriodX);
  swingY1 = MakeSwing(initialAmplitudeY1, initialPeriodY1);
  swingY2 = MakeSwing(initialAmplitudeY2, initialPeriodY2);
  if (startingImpulse) {
    useImpulseSpeed = true;
    m_impulseSpeed = Varied(initialImpulseSpeed, impulseSpeedVariance);
  }
  // The path starts from where the object stands now, so the caller has to place it before this
  // call.
  m_centerPosition = transform->position();
  bubblePopPlayed = hasAttemptedToAnimate = false;
  PlaySound(bubbleAppears);
}

void Bubble::SetSize(float scale) {
  // Kept for `Appear`, which sets the scale to 0 and needs to know how far to grow it.
  size = scale;
  transform->setLocalScale({scale, scale, 1});
  sphereCollider->setRadius(colliderRadiusMultiplier * scale);
}

void Bubble::SetReward(Ref<SpriteRenderer> sprite, const std::string& name) {
  randomBubbleDepthModifier = Random::range(withRewardDepthRange.x, withRewardDepthRange.y);
  rewardGO = sprite;
  rewardGO->transform->move(rewardDepthModifier);
  rewardName = name;
  // Varies upwards only: with a variance of 0.2 the factor lies between 1 and 1.2, so a bubble
  // with a reward is never smaller than the basic size.
  SetSize(initialLocalScale * Random::range(1.0f, 1 + scaleVariance));
}

void Bubble::Appear() {
  hasAttemptedToAnimate = true;
  spriteRenderer->setEnabled(true);
  spriteRenderer->setOpacity(opacity);
  if (rewardGO) rewardGO->setEnabled(true);
  if (fadeInAnimationEnabled) {
    spriteRenderer->setOpacity(fadeInStartAlphaFrom);
    tween(spriteRenderer).fadeTo(opacity, fadeInAnimationTime).ease(Ease::InOutQuad);
  }
  if (scaleInAnimationEnabled) {
    transform->setLocalScale(0);
    tween(transform).scaleTo({size, size, 1}, scaleInAnimationTime).ease(Ease::InOutQuad);
  }
}

void Bubble::PlaySound(SoundItem& sound) {
  // A bubble has one sound at a time, so the pop cuts off a sound of appearing that still plays.
  if (soundObject) soundObject->Stop();
  soundObject = SoundManager::Play(transform, &sound);
}

// ---- Drifting

Bubble::Swing Bubble::MakeSwing(float amplitude, float period) const {
  // Each swing starts at a random angle, so that bubbles born together do not move in step.
  return {Varied(amplitude, amplitudeVariance), Varied(period, periodVariance), static_cast<float>(Random::range(0, 360))};
}

// With a period of 4 seconds, one second adds 90 degrees: 315 becomes 405 and wraps to 45.
void Bubble::Swing::Advance(float seconds) { angle = std::fmod(angle + seconds * 360 / period, 360.0f); }
float Bubble::Swing::Now() const { return amplitude * std::sin(glm::radians(angle)); }

void Bubble::onFrame() {
  lifetimeRemaining -= Time::delta();
  if (!hasAttemptedToAnimate) Appear();
  // Runs in each frame from the end of life until the object is switched off, so `EndLifetime`
  // must bear repeated calls.
  if (lifetimeRemaining <= 0) return EndLifetime();
  Drift(Time::delta());
}

void Bubble::Drift(float seconds) {
  if (initialRisingRemaining > 0) initialRisingRemaining -= seconds;
  if (initialRisingRemaining > 0) {
    // The speed of rising equals the time left, so the bubble slows down towards the end: with 2
    // left, a step of 0.1 lifts it by 0.2.
    risingOffset += initialRisingRemaining * seconds;
    initialRisingRemaining -= seconds;
  }
  m_centerPosition.x += seconds * m_speed;
  for (auto* swing : {&swingX, &swingY1, &swingY2}) swing->Advance(seconds);
  if (useImpulseSpeed && initialImpulseTimer < 1) {
    initialImpulseTimer += seconds;
    // The push takes its direction from `m_speed`, so it never works against the drift.
    m_centerPosition.x += std::copysign(m_impulseSpeed, m_speed) * ImpulseSpeedCurve.at(initialImpulseTimer);
  }
  // Rising, swings and depth are added afresh to the centre in each frame and never stored in it,
  // so they do not pile up.
  transform->setPosition(m_centerPosition + glm::vec3(swingX.Now(), risingOffset + swingY1.Now() + swingY2.Now(), -randomBubbleDepthModifier));
}

// ---- Bursting

void Bubble::OnClickStart(glm::vec3) {
  // The reward has to be collected before `EndLifetime`, which destroys its picture. That also
  // empties `rewardGO`, so another touch during the explosion brings nothing more.
  if (rewardGO) {
    const auto star =
        HouseCollectables::Instance->SpawnCollectableReward(transform->position(), rewardName, 1, false, glm::vec3(0), false, "", true, true);
    if (star) star->CollectReward();
  }
  EndLifetime();
}

void Bubble::EndLifetime() {
  animator->setBool("Explode", true);
  if (const auto reward = std::exchange(rewardGO, {})) destroy(Ref<SceneObject>(reward->object));
  // The pop sounds once in a life, however often this is called.
  if (std::exchange(bubblePopPlayed, true)) return;
  PlaySound(bubblePop);
}

void Bubble::OnExplosionFinished() {
  // Reset here, so that the next life does not begin with an explosion.
  animator->setBool("Explode", false);
  object->setActive(false);
}

}  // namespace nibbets
