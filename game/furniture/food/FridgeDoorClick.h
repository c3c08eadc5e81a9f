#pragma once

#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/Tappable.h"

namespace nibbets {

class Fridge;

// The door of the fridge under the player's finger. While it is open, it is behind the food, and can also be tapped where
// it has swung to.
class FridgeDoorClick : public Component, public Tappable {
 public:
  Ref<Collider2D> mainCollider, openedDoorCollider;
  Ref<Fridge> fridge;  // above it

  void HandleDoorOpening() { SetOpen(true); }
  void HandleDoorClosing() { SetOpen(false); }
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  static void describe(Type<FridgeDoorClick>& type);

 private:
  void OnTap() override;
  void SetOpen(bool isOpen);
};

}  // namespace nibbets
