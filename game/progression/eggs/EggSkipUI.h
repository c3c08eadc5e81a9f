#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/Label.h"
#include "game/backbone/Timer.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/creatures/bodies/SkinController.h"

namespace nibbets {

class Egg;

// A window that offers to shorten the time of an egg: for watching an advertisement, the egg is ready 20 minutes sooner. It shows
// the time left without and with the advertisement.
class EggSkipUI : public UserInterfaceBase {
 public:
  Ref<Label> beforeText, afterText;
  Ref<SceneObject> beforeFillBar, afterFillBar;  // their x scale shows how much of the time is over
  Ref<SkeletonGraphic> beforeEgg, afterEgg;
  SoundItem uiClickSound;
  Ref<Egg> activeEgg;  // the egg for which the window was opened

  void Init(Ref<Egg> egg);
  void SetAnimal(const std::string& key);
  void OnClickWatchAd();
  void PlayUIClickSound();

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<EggSkipUI>& type);

 private:
  void ShowTimes();
  static void SetTimeText(Ref<SceneObject> bar, Ref<Label> label, Timer& timer, std::int64_t secondsLeft);
  void OnAdFinished(bool success);

  std::unique_ptr<SkinController> skinControllerBefore, skinControllerAfter;
};

}  // namespace nibbets
