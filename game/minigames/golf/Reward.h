#pragma once

#include "game/minigames/golf/Interactable.h"

namespace nibbets::Golf {

// A star that hangs in the level. The player gets it as soon as the ball touches it; the star then flies into the ball.
class Reward : public Interactable {
 public:
  bool mustCollect = true;
  float moveSpeed = 0.6f;  // units a second
  Ref<SpriteRenderer> spriteRenderer, borderSpriteRenderer, mustCollectSpriteRenderer;
  Ref<SceneObject> collectParticle;  // a template
  SoundItem collectSound;

  void CollectReward();
  bool IsCollected() const { return collected; }
  const std::string& GetCurrencyKey() const { return currencyKey; }
  void SetCurrency(const std::string& name);

  void onTriggerEnter(const Contact& contact) override;
  void onPhysicsStep() override;
  static void describe(Type<Reward>& type);

 private:
  std::string currencyKey;
  bool collected = false;
  Ref<SceneObject> playerBall;  // the ball to which the star flies
};

}  // namespace nibbets::Golf
