#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/minigames/FlyingIcons.h"
#include "game/minigames/racing/Boosters.h"

namespace nibbets::PetsRacing {

class BoosterRewardUI;

// What lies over the picture of the race: the arrows, the areas above and below the creature that do the same, and the
// boosters. What the creature collects flies there.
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

  // The arrows pulse until the player has found out what they do.
  void StartAnimatingButtons();
  void ClickedMoveButton();

  void UpdateBooster(Boosters booster, int amount);
  Ref<Image> GetBoosterUIElementPos(Boosters booster) const { return ButtonOf(booster).image; }
  void VisualItemMove(std::shared_ptr<Sprite> sprite, glm::vec2 from, Ref<Image> to, std::function<void()> onComplete, int siblingIndex);
  void OpenBoosterRewardUI();
  bool IsWheelInUse() const;  // or a token is on its way, which may bring it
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
