#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Slider.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/Timer.h"
#include "game/creative/ItemType.h"
#include "game/house/places/CurrencyItem.h"
#include "game/house/windows/HouseWatchAdUI.h"

namespace nibbets {

// The star bar of the house. Every star that the player gains flies into the bar. A full bar gives a reward unit, starts again
// at 0, and needs more stars the next time. Beside the bar are the player's reward units and the hint that the shop has a gift.
class CurrencySlider : public Component, public ClickHandler {
 public:
  static constexpr float CURRENCY_SOUND_TIMEOUT = 0.3f;
  static inline Single<CurrencySlider> Instance;

  CurrencyItem mainCurrency{"reward"};  // shown beside the bar
  CurrencyItem starCurrency{"star"};
  Ref<Slider> currencySlider;
  Ref<SceneObject> currencySlot;
  Ref<ParticleSystem> sliderFillParticle;  // moves with the end of the filled part, where stars fly to
  Ref<ParticleSystem> rewardCurrencyEarnedParticle;
  SoundItem currencyRewardIsGeneratedSound, currencyFliesToBarSound;
  Ref<UiRect> fillRect;
  Ref<SceneObject> starUITemplate;
  int flyingCurrencySortingID = 0;
  Ref<UiRect> mainCurrencyRect;  // where pictures of the main currency fly to
  Ref<SceneObject> shopFreeRewardHint;
  Ref<HouseWatchAdUI> houseWatchAdUI;
  Ref<SceneObject> GetCoinsButton;

  // Lets the stars that the bar does not show yet fly in from `pos`, a place in the world. (0, 0, 0) stands for the middle of the
  // view.
  void AnimateStars(glm::vec3 pos);
  // Slides the bar to the player's number of stars, and gives a reward each time the bar is full.
  void AnimateCurrencyBarValue();
  void SetCurrencyBarValue(float value) { currencySlider->setValue(value); }
  void SetCurrencyBarMaxValue(float value) { currencySlider->setMaximum(value); }
  void UpdateSliderEndPoint();
  Ref<UiRect> GetCurrencyPos() const { return mainCurrencyRect; }
  Ref<SceneObject> SetCurrencyItem(const std::string& key, ItemType type, bool isMovable);
  void UpdateFreeRewardHint();

  void onCreated() override;
  void onStarted() override;
  void onEnabled() override;
  void onFrame() override;
  void onPhysicsStep() override;
  void onPointerClick(const PointerEvent& event) override;
  static void describe(Type<CurrencySlider>& type);

 private:
  void OnSceneTransition(TransitionState state);
  void ShowFirstValue();
  void CatchUp();
  void ShowValue(float value);
  void FinishSlide(float starsCollected, int neededStars);
  void GiveReward(int neededStars);

  glm::vec3 MiddleOfView() const;
  void VisualBack(Ref<SceneObject> visual, Ref<Transform> followTransform, glm::vec3 toPos, glm::vec3 posDifference,
                  std::function<void()> OnReachSlider);
  void ReceiveStar();
  void PlayCurrencyCollectionSound();

  void InitFreeRewardHint();
  void UpdateFreeRewardHintInternal();
  void WaitForFreeRewardEnd();

  bool isSetUp = false;
  Tween valueDescr;
  float currencySoundTimer = 0;
  std::vector<Ref<SpriteRenderer>> starsOfHouse;  // flying stars that started in the house; open windows are drawn over them
  std::shared_ptr<Timer> freeRewardTimer;
  RoutineHandle freeRewardRoutine;
};

}  // namespace nibbets
