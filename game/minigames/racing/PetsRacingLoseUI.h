#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/Image.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets::PetsRacing {

// The window after the player's creature fell into the water. One button brings the creature back into the race, the other one
// leads home. The window cannot be closed otherwise, since the race is paused until the player chooses.
class PetsRacingLoseUI : public UserInterfaceBase {
 public:
  std::vector<Ref<SkeletonGraphic>> skeletonGraphics;
  Ref<Image> retryButton;
  std::shared_ptr<Sprite> RetryWatchAdButton, RetryNoAdButton;

  bool comesByItself() const override { return true; }
  void SetSkin(const std::string& skin);
  void Open() override;
  void UpdateRetryButton();
  void onStarted() override;
  static void describe(Type<PetsRacingLoseUI>& type);
};

}  // namespace nibbets::PetsRacing
