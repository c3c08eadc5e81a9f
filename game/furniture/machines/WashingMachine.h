#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/furniture/food/BFMSkinController.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

// Washes for ten minutes as long as an adult runs in its wheel, and pays with three stars. A tap puts an
// item into it, which is seen going round until it is washed or the game is closed.
class WashingMachine : public WheelMachine, public Tappable {
 public:
  static constexpr int BASE_MACHINE_TIME = 600;  // seconds
  static constexpr const char* WASHED_ITEM_SESSIONDATA_KEY = "WashingMachineItem";
  static constexpr const char* DEFAULT_SKIN_NAME = "default";
  static constexpr const char* WASHED_ITEM_SKIN_PREFIX = "objects";
  static constexpr int WASHED_ITEM_COUNT = 5;  // exclusive upper end of a random range: there are four items
  static constexpr const char* TIMER_KEY = "WashingMachineTimerKey";

  SoundItem doorOpenSFX, doorCloseSFX, itemAddSFX, startSFX, activeSFX, endSFX;

  std::string TimerKey() const override { return TIMER_KEY; }
  void GiveOfflineCompletedReward(const std::string& animalKey) override;
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  static void describe(Type<WashingMachine>& type);
  WashingMachine() : WheelMachine({8, "wheel", 7}) {}

 protected:
  int CalculateTimeForNextItem() const override { return BASE_MACHINE_TIME; }
  void InteractQPM(const Stay& stay) override;
  void EndPeriod() override;
  void End(const Stay& stay, bool success) override;
  void StopQPMAnimation() override;
  void OnTap() override;

 private:
  void PutIn(int item);
  void Finish();
  void TellLoading(const SkeletonEvent& event);

  std::unique_ptr<BFMSkinController> skinController;
  Ref<SoundObject> machineActiveSO;
};

}  // namespace nibbets
