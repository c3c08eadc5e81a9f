#pragma once

#include "engine/data/Curve.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Animator.h"
#include "engine/physics/Collider3D.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/backbone/touches/IClickable.h"

namespace nibbets {

// A soap bubble that drifts and wobbles until it bursts by itself or under a finger. Some bubbles hold a star, which
// the player gets by tapping them. `BubbleMachine` uses burst bubbles again.
class Bubble : public Component, public IClickable {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Animator> animator;
  Ref<SphereCollider3D> sphereCollider;

  // Values of a new bubble. A variance of 0.2 makes a value differ by up to a fifth from bubble to bubble.
  float lifetimeVariance = 0.1f;
  float initialLocalScale = 0.55f, scaleVariance = 0.2f, colliderRadiusMultiplier = 1.3f;
  float initialSpeed = 0.75f, speedVariance = 0.2f;
  float initialAmplitudeX = 1, initialAmplitudeY1 = 1, initialAmplitudeY2 = 1, amplitudeVariance = 0.2f;
  float initialPeriodX = 4, initialPeriodY1 = 4, initialPeriodY2 = 4, periodVariance = 0.2f;  // seconds
  float initialImpulseSpeed = 0.25f, impulseSpeedVariance = 0.15f;
  Curve ImpulseSpeedCurve = Curve::smooth(0, 1, 1, 0);
  bool fadeInAnimationEnabled = true, scaleInAnimationEnabled = true;
  float fadeInStartAlphaFrom = 0, fadeInAnimationTime = 1, scaleInAnimationTime = 1;
  glm::vec3 rewardDepthModifier{0, 0, 0.001f};
  glm::vec2 noRewardDepthRange{0, 0.5f}, withRewardDepthRange{0.51f, 0.7f};  // how much nearer to the viewer than the machine
  SoundItem bubbleAppears, bubblePop;

  // The impulse pushes the bubble away from the machine, only in the first second of its first life.
  void StartLifetime(float lifetimeDuration, float initialRisingLength, bool startingImpulse);
  void SetReward(Ref<SpriteRenderer> rewardGO, const std::string& rewardName);
  void EndLifetime();
  void OnExplosionFinished();  // called at the end of the animation

  bool hasReward() const { return static_cast<bool>(rewardGO); }
  void OnClickStart(glm::vec3 touchPos) override;
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override {}
  void OnClickCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<Bubble>& type);

 private:
  // A regular movement to and fro.
  struct Swing {
    float amplitude = 0, period = 1, angle = 0;  // the angle in degrees
    void Advance(float seconds);
    float Now() const;
  };
  Swing MakeSwing(float amplitude, float period) const;
  void SetSize(float scale);
  void Appear();
  void Drift(float seconds);
  void PlaySound(SoundItem& sound);

  float opacity = 1;  // of its picture
  float size = 0;
  float lifetimeRemaining = 0;
  bool hasAttemptedToAnimate = false;  // `Appear` was called in this life
  bool bubblePopPlayed = false;
  Ref<SoundObject> soundObject;

  glm::vec3 m_centerPosition{0};
  float m_speed = 0;
  Swing swingX, swingY1, swingY2;
  float initialRisingRemaining = 0, risingOffset = 0;
  bool useImpulseSpeed = false;
  float m_impulseSpeed = 0, initialImpulseTimer = 0;
  float randomBubbleDepthModifier = 0;

  std::string rewardName;  // the name of a currency
  Ref<SpriteRenderer> rewardGO;
};

}  // namespace nibbets
