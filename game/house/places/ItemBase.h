#pragma once

#include <functional>

#include "engine/draw/Renderer.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/Prelude.h"
#include "game/house/places/Slot.h"

namespace nibbets {

class GrownAnimal;
class ItemBox;

// A thing of the house that creatures use, or that waits in a box until the player opens it. A creature that wants to use the
// thing announces itself, takes one of its places, and leaves the place when it has finished or is interrupted.
class ItemBase : public Component {
 public:
  using Callback = std::function<void()>;

  std::string itemTag;  // its name in saved data; empty for things that are never locked
  Ref<Renderer> renderer;
  Ref<SkeletonRenderer> skeletonAnimation;
  Ref<ItemBox> itemBox;

  // `target` names the interaction, as in "ActivateSleep".
  virtual void DeclareIntent(Ref<GrownAnimal>, const std::string& /*target*/) {}
  virtual void RemoveIntent(Ref<GrownAnimal>) {}
  virtual void Interrupt(Ref<GrownAnimal>, bool /*instant*/, Callback callback) {
    if (callback) callback();
  }
  virtual void InterruptAll(bool /*instant*/, const std::string& /*target*/, Callback callback) {
    if (callback) callback();
  }
  virtual bool CheckAvailability(Ref<GrownAnimal>, const std::string& /*target*/, bool /*checkIntent*/) { return false; }
  virtual bool CanInterrupt(Ref<GrownAnimal>, bool /*isDrag*/) { return true; }
  virtual std::pair<float, float> GetSlotPositionOffset(Ref<GrownAnimal>, const std::string& /*target*/) { return {0, 0}; }

  std::string savedataUnlockKey() const { return itemTag + "_unlocked"; }
  Ref<ItemBox> GetItemBox() const { return itemBox; }
  bool IsLocked() const;

  void onCreated() override;
  static void describe(Type<ItemBase>& type);
};

}  // namespace nibbets
