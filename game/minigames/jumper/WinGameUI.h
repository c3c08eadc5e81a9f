#pragma once

#include "engine/ui/Image.h"
#include "game/minigames/MinigameWinUI.h"

namespace nibbets::JumperV3 {

// The window that opens when the creature has reached the finish.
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
