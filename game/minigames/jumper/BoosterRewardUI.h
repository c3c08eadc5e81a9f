#pragma once

#include "game/minigames/PrizeWheelUI.h"

namespace nibbets::JumperV3 {

// The prize wheel of the jumping game. It opens when the bar of booster tokens is full.
class BoosterRewardUI : public PrizeWheelUI {
 public:
  void onCreated() override;
  static void describe(Type<BoosterRewardUI>& type) { type.base<PrizeWheelUI>(); }

 private:
  void PauseGame(bool pause) override;
  void GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) override;
};

}  // namespace nibbets::JumperV3
