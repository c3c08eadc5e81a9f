#pragma once

#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// Offers boosters for watching an advertisement. The game waits meanwhile.
class WatchAdItemUI : public UserInterfaceBase {
 public:
  // What it gives: an icon in this window for each booster.
  std::vector<Ref<UiRect>> _magnetUITransforms, _jetPackUITransforms, _coinsUITransforms;
  bool _animateEachUIIcon = true;  // else one flies for all of its kind

  void Open() override;
  void OnCliCkWatchAd();
  void onCreated() override;
  static void describe(Type<WatchAdItemUI>& type);

 private:
  void OnAdFinished(bool completed);
  void Give(Booster booster, const std::vector<Ref<UiRect>>& icons);
};

}  // namespace nibbets::JumperV3
