#pragma once

#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/ui/UiRect.h"
#include "framework/Prelude.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// Shows the buttons at the edges of the house and the star bar. Also lets the picture of a currency fly from the bar to the
// thing that the player pays for.
class HouseUI : public Component {
 public:
  using Callback = std::function<void()>;
  static inline Single<HouseUI> Instance;

  Ref<SceneObject> eggsButton, minigamesButton, settingsButton, backToStartButton, shopButton, decorateButton, stickerBookButton;
  Ref<SceneObject> currencySlotFilledParticle;
  SoundItem uiClickSound;
  Ref<UiRect> safeAreaRect;
  Ref<SceneObject> currencyImageTemplate;
  Ref<Component> currencySlider;
  Ref<Canvas> canvas;

  void EnableUI(bool enable);
  void VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 fromPos, glm::vec3 toPos, glm::vec3 starScale, Callback OnComplete = {},
                      Callback OnCompleteBeforeSpin = {}, bool spin = true);
  Ref<UiRect> GetCurrencyPos() const;
  void UpdateSliderEndPoint();
  void SetCurrencyBarValue(float value);
  void SetCurrencyBarMaxValue(float value);
  void AnimateCurrencyBarValue();
  void TweenButton(Ref<SceneObject> button, glm::vec2 size, float waitTime, Callback OnCompleteActived, Callback OnCompleteDeactived, Ease tweenType);
  void OnOpenSettingsMenu(bool open);
  void PlayUIClickSound();
  void StartScene();
  void OpenEggWindow();
  void OpenMinigameWindow();
  // The lowest and highest y for hints at the left or right edge of the picture, in the world.
  glm::vec2 GetPadding(bool isRight) const { return isRight ? yRight : yLeft; }
  void UpdatePadding();
  // Moves the star bar off the sticker book's button.
  void TryAdjustCurrencyBarOverlap();

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<HouseUI>& type);

 private:
  void Land(Ref<SceneObject> picture, glm::vec3 place, Callback OnComplete, const Callback& OnCompleteBeforeSpin, bool spin);
  glm::vec2 yRight{0}, yLeft{0};
  std::optional<glm::vec2> originalCurrencySliderAnchoredPosition;
};

}  // namespace nibbets
