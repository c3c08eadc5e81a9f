#pragma once

#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// The window that offers boosters for watching an advertisement. The game is paused while it is open.
class WatchAdItemUI : public UserInterfaceBase {
 public:
  // The boosters that the player gets, as one icon in this window for each.
  std::vector<Ref<UiRect>> _magnetUITransforms, _jetPackUITransforms, _coinsUITransforms;
  bool _animateEachUIIcon = true;  // false: a single icon flies for all boosters of a kind

  bool comesByItself() const override { return true; }
  void Open() override;
  void OnCliCkWatchAd();
  void onCreated() override;
  static void describe(Type<WatchAdItemUI>& type);

 private:
  void OnAdFinished(bool completed);
  void Give(Booster booster, const std::vector<Ref<UiRect>>& icons);
};

}  // namespace nibbets::JumperV3
