#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/furniture/toys/LampSlot.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

// Something that is on or off, as the last poke of a grown-up has left it, also over restarts: a lamp, or the curtains of a
// window. With a skeleton it shows "open" and "close", else a picture that is there while it is on.
class SwitchedItem : public ItemBase {
 public:
  static constexpr float MIN_CHANGE_TIME = 5;  // seconds
  static constexpr const char* SAVEDATA_KEY_PREFIX = "Item_Turned_On_";

  std::string savedataSuffix;  // no other window or lamp has it
  std::vector<LampSlot> slots;
  Ref<Renderer> lampOnSprite;
  SoundItem openSound, closeSound;

  void FlipLampSwitch(Ref<GrownAnimal> animal, Slot::Completed onComplete);  // bound in content
  bool IsOn() const { return turnedOn; }

  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  void RemoveIntent(Ref<GrownAnimal> animal) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;
  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  bool CanInterrupt(Ref<GrownAnimal>, bool) override { return false; }

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<SwitchedItem>& type);

 protected:
  // `touched` is the share of the poke after which the paw is there.
  SwitchedItem(bool isOnAtFirst, float touched) : turnedOn(isOnAtFirst), touched(touched) {}
  void Switch();
  virtual void Greet(Animal&) {}  // whoever comes to it
  virtual void OnPoked() { Switch(); }
  virtual void Release(Animal&) {}

 private:
  std::string SavedKey() const { return SAVEDATA_KEY_PREFIX + savedataSuffix; }
  void Show();
  void End(Ref<GrownAnimal> animal, bool success);

  bool turnedOn;
  const float touched;
  Ref<GrownAnimal> user;
  int switchCount = 0;  // tells what is left of an interrupted poke from the next one
  Slot::Completed onCompleteCallback;
  float timeSinceLastChanged = MIN_CHANGE_TIME;
};

}  // namespace nibbets
