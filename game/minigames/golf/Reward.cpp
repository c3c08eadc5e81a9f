/*
 * Lets the ball collect a star and then draws the star into the ball. A trigger contact starts the
 * collection, which marks the star, plays its effects and reports to `GameManager`. From then on
 * each physics step moves the star towards the ball until it is close enough to be destroyed.
 */
#include "game/minigames/golf/Reward.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/house/purse/CurrencyManagerData.h"
#include "game/minigames/golf/GameManager.h"

namespace nibbets::Golf {
namespace {

constexpr float kGrowTime = 1, kParticleTime = 1;
constexpr float kArrived = 0.05f;
constexpr glm::vec3 kBehindTheBall{0, 0, 0.01f};

}  // namespace

void Reward::SetCurrency(const std::string& name) {
  // An unknown name leaves the key and the pictures as they were.
  const auto* currency = CurrencyManagerData::GetValue(name);
  if (!currency) return;
  currencyKey = name;
  spriteRenderer->sprite = currency->sprite;
  if (borderSpriteRenderer) borderSpriteRenderer->sprite = currency->spriteBorder;
  if (mustCollectSpriteRenderer) mustCollectSpriteRenderer->object->setActive(false);
}

void Reward::onTriggerEnter(const Contact& contact) {
  // The flag comes first because the star still exists while it flies and may touch the ball
  // again.
  if (!collected && contact.object && contact.object->tag == "Player" && GameManager::Instance->IsBallInPlay()) CollectReward();
}

void Reward::CollectReward() {
  auto& game = *GameManager::Instance;
  // This must be set before `CollectedReward` is called, so that `IsCollected` is already true for
  // whatever runs in there.
  collected = true;
  // The star keeps this ball as its goal, even if the game gets a new one meanwhile.
  playerBall = game.playerBall;
  tween(object).scaleTo(1, kGrowTime).ease(Ease::InSine);
  if (collectParticle) destroy(instantiate(collectParticle, transform->position(), glm::quat(1, 0, 0, 0)), kParticleTime);
  SoundManager::Play(&collectSound);
  game.CollectedReward(currencyKey, 1);
}

// When the ball to which a collected star flies has been destroyed meanwhile, the star disappears at once.
void Reward::onPhysicsStep() {
  if (!collected) return;
  if (!playerBall) return destroy(Ref<SceneObject>(object));
  const auto way = playerBall->transform->position() + kBehindTheBall - transform->position();
  const float left = glm::length(way), step = moveSpeed * Time::kPhysicsStep;
  // With a step of 0.1, a star 0.5 away covers a fifth of the way, while one 0.12 away is
  // destroyed. Returning here also keeps the division below from a distance of zero.
  if (left - step <= kArrived) return destroy(Ref<SceneObject>(object));
  transform->setPosition(transform->position() + way * (step / left));
}

void Reward::describe(Type<Reward>& type) {
  using Self = Reward;
  type.base<Interactable>()
      .field("mustCollect", &Self::mustCollect)
      .field("moveSpeed", &Self::moveSpeed)
      .field("spriteRenderer", &Self::spriteRenderer);
  type.field("borderSpriteRenderer", &Self::borderSpriteRenderer).field("mustCollectSpriteRenderer", &Self::mustCollectSpriteRenderer);
  type.field("collectParticle", &Self::collectParticle).field("collectSound", &Self::collectSound);
}

}  // namespace nibbets::Golf
