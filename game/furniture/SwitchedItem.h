#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/furniture/toys/LampSlot.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

// Something that creatures switch on and off, such as a lamp or the curtains of a window; its state is saved. It shows the
// state with the movements "open" and "close" of its skeleton or, without a skeleton, with a picture that is seen while on.
class SwitchedItem : public ItemBase {
 public:
  static constexpr float MIN_CHANGE_TIME = 5;  // seconds
  static constexpr const char* SAVEDATA_KEY_PREFIX = "Item_Turned_On_";

  std::string savedataSuffix;  // must differ from those of all other windows and lamps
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
  // `touched` is the progress of the poke, from 0 to 1, at which the paw reaches the thing.
  SwitchedItem(bool isOnAtFirst, float touched) : turnedOn(isOnAtFirst), touched(touched) {}
  void Switch();
  virtual void Greet(Animal&) {}  // called for a creature that comes to poke
  virtual void OnPoked() { Switch(); }
  virtual void Release(Animal&) {}

 private:
  std::string SavedKey() const { return SAVEDATA_KEY_PREFIX + savedataSuffix; }
  void Show();
  void End(Ref<GrownAnimal> animal, bool success);

  bool turnedOn;
  const float touched;
  Ref<GrownAnimal> user;
  int switchCount = 0;  // distinguishes the callbacks of an interrupted poke from those of the present one
  Slot::Completed onCompleteCallback;
  float timeSinceLastChanged = MIN_CHANGE_TIME;
};

}  // namespace nibbets
