#include "game/minigames/golf/Spring.h"

namespace nibbets::Golf {
namespace {

constexpr float kPullingSpeed = -3, kMotorForce = 1000;
constexpr float kShortestPull = 0.2f;  // seconds; a shorter pull would not throw the ball up
constexpr float kSpareWay = 0.2f;
// The two ends of the coil are kept apart, since a spring whose ends are in the same place has no direction to push in.
constexpr float kTooNear = 0.002f, kApart = 0.005f;

}  // namespace

float Spring::Length() const {
  return topPlatform->transform->localPosition().y + springJoint->anchor.y -
         (offset + basePlatform->transform->localPosition().y + springJoint->connectedAnchor.y);
}

float Spring::Distance() const {
  return glm::distance(glm::vec2(basePlatform->transform->localPosition()) + springJoint->connectedAnchor,
                       glm::vec2(topPlatform->transform->localPosition()) + springJoint->anchor);
}

void Spring::onCreated() {
  Interactable::onCreated();
  maxLength = Length();
}

void Spring::onStarted() {
  Interactable::onStarted();
  moveLimit = offset + (basePlatform->size().y + topPlatform->size().y) / 2 + springJoint->connectedAnchor.y + springJoint->anchor.y - kSpareWay;
  springJoint->frequency = power;
}

void Spring::onFrame() {
  const float pressed = maxLength != 0 ? std::clamp(1 - Length() / maxLength, 0.0f, 1.0f) : 0;
  if (animator) animator->setFloat("Blend", pressed);
  const float distance = Distance();
  if (distance <= kTooNear) topPlatform->transform->setLocalPosition(topPlatform->transform->localPosition() + glm::vec3(0, kApart, 0));
  if (!isSpringMoving) return;
  pulledFor += Time::delta();
  if (!isButtonDown && pulledFor >= kShortestPull) return LetGo();
  if (distance <= moveLimit) Hold();
}

void Spring::Hold() {
  RunMotor(0);
  if (!reachedEnd && currentSound) currentSound->Stop();
  reachedEnd = true;
}

void Spring::RunMotor(float speed) {
  sliderJoint->hasMotor = true;
  sliderJoint->motorSpeed = speed;
  sliderJoint->maximumForce = kMotorForce;
}

// Quick taps count as one pull. If each tap began a new pull, a child who taps quickly would never release the spring.
void Spring::OnButtonDown() {
  isButtonDown = true;
  if (!isSpringMoving) Pull();
}

void Spring::OnButtonUp() {
  isButtonDown = false;
  if (isSpringMoving && pulledFor >= kShortestPull) LetGo();
}

void Spring::Pull() {
  currentSound = PlayForItsKind(OnButtonDownSound);
  RunMotor(kPullingSpeed);
  springJoint->frequency = powerR;
  isSpringMoving = true;
  pulledFor = 0;
}

void Spring::LetGo() {
  currentSound = PlayForItsKind(OnButtonUpSound);
  sliderJoint->hasMotor = false;
  springJoint->frequency = power;
  isSpringMoving = reachedEnd = false;
}

void Spring::describe(Type<Spring>& type) {
  using Self = Spring;
  type.base<Interactable>().field("power", &Self::power).field("powerR", &Self::powerR).field("offset", &Self::offset);
  type.field("topPlatform", &Self::topPlatform).field("basePlatform", &Self::basePlatform).field("animator", &Self::animator);
  type.field("springJoint", &Self::springJoint).field("sliderJoint", &Self::sliderJoint);
}

}  // namespace nibbets::Golf
