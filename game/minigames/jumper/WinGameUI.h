#pragma once

#include "engine/ui/Image.h"
#include "game/minigames/MinigameWinUI.h"

namespace nibbets::JumperV3 {

// The top of the tower.
class WinGameUI : public MinigameWinUI {
 public:
  Ref<Image> finalRewardImage;

  void Open() override;
  static void describe(Type<WinGameUI>& type) { type.base<MinigameWinUI>().field("finalRewardImage", &WinGameUI::finalRewardImage); }

 private:
  int CollectedAmount() const override;
  bool GoHome() override;
};

}  // namespace nibbets::JumperV3
