#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/Image.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets::PetsRacing {

// The creature sits in the water. One button pulls it out, the other one leads home; there is no other way out of this
// window, since the race waits below it.
class PetsRacingLoseUI : public UserInterfaceBase {
 public:
  std::vector<Ref<SkeletonGraphic>> skeletonGraphics;
  Ref<Image> retryButton;
  std::shared_ptr<Sprite> RetryWatchAdButton, RetryNoAdButton;

  void SetSkin(const std::string& skin);
  void Open() override;
  void UpdateRetryButton();
  void onStarted() override;
  static void describe(Type<PetsRacingLoseUI>& type);
};

}  // namespace nibbets::PetsRacing
