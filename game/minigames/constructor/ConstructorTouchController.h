#pragma once

#include "game/backbone/touches/ISceneTouchController.h"
#include "game/minigames/constructor/BlockInHand.h"

namespace engine {
class EventSystem;
}

namespace nibbets::ConstructorMinigame {

class ConstructorInventory;
class Dumpster;

// Lets the player drag the blocks under the fingers to their places, back into the column or into the dumpster. Each finger holds its own
// block, so that children can build together, and a thumb that rests on a block or on the column stops nobody.
class ConstructorTouchController : public ISceneTouchController {
 public:
  static constexpr int RaycastHitBuffer = 8;

  ConstructorTouchController(Ref<EventSystem> events, Ref<ConstructorInventory> inventory, Ref<Dumpster> dumpster)
      : events(events), inventory(inventory), dumpster(dumpster) {}

  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput& touch, TouchPhase phase) override;
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput& touch) override;
  void AssignDragObjectToTouch(TouchInput& touch, Ref<Transform> object) override;
  void ChangeTouchToCameraScroll(TouchInput& touch) override;

  void OnFrame();  // after all touches
  void LetGo();    // of all blocks

 private:
  static glm::vec2 WorldPoint(glm::vec2 onScreen);
  BlockInHand* HeldBy(const TouchInput& touch);
  static Ref<Block> BlockAt(glm::vec2 point);
  void Take(TouchInput& touch, Ref<Block> block);
  void LetGoOfForgotten();
  void Drop(Block& block, bool wasMoving);

  Ref<EventSystem> events;
  Ref<ConstructorInventory> inventory;
  Ref<Dumpster> dumpster;
  std::vector<BlockInHand> held;  // `TouchInput::dragObject` tells by which finger
};

}  // namespace nibbets::ConstructorMinigame
