#pragma once

#include "engine/physics/Contact.h"
#include "game/minigames/jumper/PlatformItem.h"

namespace nibbets::JumperV3 {

// Travels with the creature beside a trigger of its own, and hears of the things on the leaves that it touches.
class ItemCollider : public Component {
 public:
  void onTriggerEnter(const Contact& contact) override {
    if (const auto item = contact.object ? contact.object->get<PlatformItem>() : Ref<PlatformItem>(); item && !item->IsBeingCollected()) Touch(*item);
  }

 protected:
  virtual void Touch(PlatformItem& item) = 0;
};

// What the rocket flies through is collected.
class JetpackCollider : public ItemCollider {
 public:
  static void describe(Type<JetpackCollider>&) {}

 private:
  void Touch(PlatformItem& item) override;
};

// What comes near while the magnet works is pulled.
class MagnetCollider : public ItemCollider {
 public:
  static void describe(Type<MagnetCollider>&) {}

 private:
  void Touch(PlatformItem& item) override;
};

}  // namespace nibbets::JumperV3
