#pragma once

#include "game/minigames/PrizeWheelUI.h"

namespace nibbets::PetsRacing {

// The prize wheel of the race. It opens when the fourth token is collected.
class BoosterRewardUI : public PrizeWheelUI {
 public:
  static void describe(Type<BoosterRewardUI>& type) { type.base<PrizeWheelUI>(); }

 private:
  void PauseGame(bool pause) override;
  void GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) override;
};

}  // namespace nibbets::PetsRacing
