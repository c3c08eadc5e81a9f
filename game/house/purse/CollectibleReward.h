/*
 * Declares the reward as a component that can be tapped and listed by the house. One of the two
 * `Init` methods has to run before dropping, sliding or collecting, since these use the record
 * that it sets.
 */
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Body3D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/house/purse/ICollectable.h"

namespace nibbets {

// An amount of a currency that lies in the house until somebody picks it up.
class CollectibleReward : public Component, public Tappable, public ICollectable {
 public:
  static constexpr const char* COLLECTED_CURRENCY_SAVEDATA_KEY = "Collected Reward";
  // Seconds after `Drop`; applies only to records with `expires` set.
  static constexpr float timeToAutomaticPickup = 15;
  static constexpr float DROP_SOUND_TIMEOUT = 0.3f;

  Ref<SceneObject> particle;
  SoundItem clickSound, spawnSound;
  Ref<SpriteRenderer> spriteRenderer, spriteBorderRenderer;
  // Switched off until an animated drop begins.
  Ref<Component> depthScaler;

  void Init(const std::string& currencyName, int amount, bool startInvisible, glm::vec3 dropForce, bool showHintIfNotPickedUp, const std::string& id,
            bool expires, bool dropAnimated);
  void Init(CollectibleRecord record);  // restores a saved reward
  void StartDropAnimation();
  void CollectReward();  // further calls do nothing
  void CheckForPlayableHint();

  void StartPulsating();
  void HidePulsating(bool hide) { spriteBorderRenderer->object->setActive(!hide); }
  void SetMaterialAlpha(float value) { spriteRenderer->setOpacity(value); }
  // During a slide the transform is still on its way, so the target in the record is given
  // instead.
  glm::vec3 RestingPlace() const { return slide.isRunning() ? data->position : transform->position(); }
  void StartFadeInAnimation(float animationTime);
  void StartSlideInAnimation(glm::vec3 positionToSlideInFrom, float animationTime);

  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 48; }
  CollectibleRecord GetData() override { return data; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<CollectibleReward>& type);

 protected:
  void OnTap() override;

 private:
  void StayOutOfStories();
  void SetCurrency(const std::string& key);
  void Drop(bool save);
  void MakeParticles();

  // Null until `Init`.
  CollectibleRecord data;
  Ref<Body3D> rb;
  // The full size, to which an invisible reward grows.
  glm::vec3 scale{1};
  glm::vec3 dropForce{0};
  float currentPickUpTime = 0;
  bool countTime = false;
  // Set by the first pickup and never cleared.
  bool collected = false;
  bool isInStory = false;
  RoutineHandle hintWait;
  Tween slide;
  // Starts below zero by more than the timeout, so the first drop sounds even at play time 0.
  static inline Static<double> lastDropSoundTime{-1.0};
};

}  // namespace nibbets
