#pragma once

#include "game/backbone/SoundItem.h"
#include "game/furniture/LampSlot.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// A window that adult creatures open and close with a poke. It stays as it is until the next one, also over restarts.
class HouseWindow : public ItemBase {
 public:
  static constexpr float MIN_CHANGE_TIME = 5;  // seconds
  static constexpr const char* SAVEDATA_KEY_PREFIX = "Item_Turned_On_";

  std::string savedataSuffix;  // no other window or lamp has it
  std::vector<LampSlot> slots;
  Ref<Renderer> lampOnSprite;  // for a window that is no skeleton
  SoundItem openSound, closeSound;

  void FlipLampSwitch(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  bool IsOn() const { return turnedOn; }

  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  void RemoveIntent(Ref<GrownAnimal> animal) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;
  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  bool CanInterrupt(Ref<GrownAnimal>, bool) override { return false; }

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<HouseWindow>& type);

 private:
  std::string SavedKey() const { return SAVEDATA_KEY_PREFIX + savedataSuffix; }
  void Switch();
  void End(Ref<GrownAnimal> animal, bool success);

  Ref<GrownAnimal> user;
  int switchCount = 0;  // tells what is left of an interrupted poke from the next one
  Slot::Completed onCompleteCallback;
  bool turnedOn = false;
  float timeSinceLastChanged = MIN_CHANGE_TIME;
};

}  // namespace nibbets
