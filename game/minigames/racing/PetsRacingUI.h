#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/minigames/FlyingIcons.h"
#include "game/minigames/racing/Boosters.h"

namespace nibbets::PetsRacing {

class BoosterRewardUI;

// The buttons and displays over the race: the arrow buttons, the areas above and below the creature that work like the arrows, and
// the boosters. Collected boosters and tokens fly there.
class PetsRacingUI : public Component {
 public:
  // ---- Settings
  Ref<EventSystem> eventSystem;
  Ref<FlyingIcons> icons;
  Ref<SceneObject> buttonUp, buttonDown;
  Ref<SceneObject> clickableArea;
  Ref<BoosterRewardUI> boosterRewardUI;
  Ref<Image> springImage, paddleImage, coinGeneratorImage;
  Ref<Label> springAmountText, paddleAmountText, coingGeneratorAmountText;

  // The arrow buttons pulse until the player's first hop.
  void StartAnimatingButtons();
  void ClickedMoveButton();

  void UpdateBooster(Boosters booster, int amount);
  Ref<Image> GetBoosterUIElementPos(Boosters booster) const { return ButtonOf(booster).image; }
  void VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 from, Ref<Image> to, std::function<void()> onComplete, int siblingIndex);
  void OpenBoosterRewardUI();
  bool IsWheelInUse() const;  // also true while icons fly, since an arriving token may open the prize wheel
  bool IsOverWidget(glm::vec2 screenPoint) const { return !eventSystem->elementsUnder(screenPoint).empty(); }

  void onFrame() override;
  static void describe(Type<PetsRacingUI>& type);

 private:
  struct Button {
    Ref<Image> image;
    Ref<Label> amount;
  };
  Button ButtonOf(Boosters booster) const;

  bool buttonsClicked = false;
  std::vector<Tween> pulses;
};

}  // namespace nibbets::PetsRacing
