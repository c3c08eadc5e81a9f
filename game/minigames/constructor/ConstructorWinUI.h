#pragma once

#include "engine/ui/Image.h"
#include "game/minigames/MinigameWinUI.h"

namespace nibbets::ConstructorMinigame {

// The window beside the finished building, which shows the reward.
class ConstructorWinUI : public MinigameWinUI {
 public:
  Ref<Image> finalRewardImage;

  void SetReward(std::shared_ptr<Sprite> picture, int amount);
  void Close() override { CloseWindow(); }
  void OnPressNextLevel();
  static void describe(Type<ConstructorWinUI>& type);

 private:
  int CollectedAmount() const override { return rewardAmount; }
  bool GoHome() override;
  int rewardAmount = 0;
};

}  // namespace nibbets::ConstructorMinigame
