#pragma once

#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/Tappable.h"

namespace nibbets {

class Fridge;

// Lets the player tap the door of the fridge. While the door is open, its closed side lies behind the food, so that the food
// is touched first, and the swung-out door can be tapped, too.
class FridgeDoorClick : public Component, public Tappable {
 public:
  Ref<Collider2D> mainCollider, openedDoorCollider;
  Ref<Fridge> fridge;  // on a parent object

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
