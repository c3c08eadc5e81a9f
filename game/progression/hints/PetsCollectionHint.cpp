/*
 * Shows the sign, lets it hop, and passes a tap on to the owner's `Interaction`. `Init` keeps the
 * resting place of `child`, `Pulsate` runs one tween for its size and one for its height, and
 * `StopActiveTween` ends both. Only `child` is moved and hidden, not the hint's own object.
 */
#include "game/progression/hints/PetsCollectionHint.h"

#include "engine/motion/TweenMaker.h"
#include "game/creatures/growing/AnimalManagerData.h"

namespace nibbets {
namespace {

constexpr float kHopTime = 0.7f, kHopHeight = 0.5f;
constexpr glm::vec3 kSquashed{1.1f, 0.9f, 1};

}  // namespace

void PetsCollectionHint::Init(Interaction interaction) {
  PressableHint::Init(std::move(interaction), timeout);
  startPosition = child->transform->localPosition();
}

void PetsCollectionHint::Pulsate(bool on) {
  // A second start during a hop would take the raised height as the new ground, so it is ignored.
  if (on && isPulsating) return;
  StopActiveTween(!on);
  isPulsating = on;
  if (!on) return;
  child->transform->setLocalScale(kSquashed);
  pulseScaleTween = tween(child).scaleTo(animationSize, kHopTime).ease(Ease::OutSine).thereAndBack();
  pulseMoveTween = tween(child).moveYTo(child->transform->position().y + kHopHeight, kHopTime).ease(Ease::OutSine).thereAndBack();
}

// `HouseController` stops the animation once before `Init` has set `startPosition`, so the hint only moves back there if it was
// hopping.
void PetsCollectionHint::StopActiveTween(bool resetPos) {
  // Has to be read before the tweens are cancelled.
  const bool hasMoved = pulseMoveTween.isRunning();
  pulseScaleTween.cancel();
  pulseMoveTween.cancel();
  if (!resetPos) return;
  if (hasMoved) child->transform->setLocalPosition(startPosition);
  child->transform->setLocalScale(1);
}

void PetsCollectionHint::SetEggSprite(const std::string& animalKey) {
  const auto& creatures = AnimalManagerData::Instance;
  eggSpriteRenderer->sprite = creatures ? creatures->GetValue(animalKey).eggSprite : nullptr;
}

void PetsCollectionHint::Show() {
  child->setActive(true);
  PressableHint::Show();
}

void PetsCollectionHint::Hide() {
  child->setActive(false);
  SetShown(false);
}

void PetsCollectionHint::OnHintPress() {
  // Hidden first, so that an answer of false can bring the sign back; after true it stays hidden
  // until `Show` is called.
  Hide();
  Interact(false);
}

void PetsCollectionHint::describe(Type<PetsCollectionHint>& type) {
  using Self = PetsCollectionHint;
  type.base<PressableHint>().base<Tappable>().field("child", &Self::child).field("eggSpriteRenderer", &Self::eggSpriteRenderer);
}

}  // namespace nibbets
