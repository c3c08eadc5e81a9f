#pragma once

#include "engine/physics/Contact.h"
#include "game/minigames/jumper/PlatformItem.h"

namespace nibbets::JumperV3 {

// Sits beside a trigger collider that moves with the creature, and is told of each item on the leaves that it touches.
class ItemCollider : public Component {
 public:
  void onTriggerEnter(const Contact& contact) override {
    if (const auto item = contact.object ? contact.object->get<PlatformItem>() : Ref<PlatformItem>(); item && !item->IsBeingCollected()) Touch(*item);
  }

 protected:
  virtual void Touch(PlatformItem& item) = 0;
};

// Collects the items through which the creature flies on the rocket.
class JetpackCollider : public ItemCollider {
 public:
  static void describe(Type<JetpackCollider>&) {}

 private:
  void Touch(PlatformItem& item) override;
};

// Pulls items that come near the creature while the magnet is active.
class MagnetCollider : public ItemCollider {
 public:
  static void describe(Type<MagnetCollider>&) {}

 private:
  void Touch(PlatformItem& item) override;
};

}  // namespace nibbets::JumperV3
