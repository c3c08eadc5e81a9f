#pragma once

#include "game/backbone/touches/ISceneTouchController.h"

namespace engine {
class EventSystem;
}

namespace nibbets::ConstructorMinigame {

class Block;
class ConstructorInventory;
class Dumpster;

// The player's hand on the building site: takes the block under the finger and drags it, to its place, back into the
// column or into the bin. It takes one at a time, and only the finger that took it moves it.
class ConstructorTouchController : public ISceneTouchController {
 public:
  static constexpr int RaycastHitBuffer = 8;
  static constexpr float dragThreshold = 0.25f;  // units that the finger moves before the block follows

  ConstructorTouchController(Ref<EventSystem> events, Ref<ConstructorInventory> inventory, Ref<Dumpster> dumpster)
      : events(events), inventory(inventory), dumpster(dumpster) {}

  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput& touch, TouchPhase phase) override;
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput& touch) override;
  void AssignDragObjectToTouch(TouchInput& touch, Ref<Transform> object) override;
  void ChangeTouchToCameraScroll(TouchInput& touch) override;

  bool IsDragging() const { return static_cast<bool>(draggedBlock); }
  void LetGo();
  void LetGoIfForgotten();  // a touch may be over without an end, and would leave the block in the air

 private:
  static glm::vec2 WorldPoint(const TouchInput& touch);
  static bool IsDown(const TouchInput& touch);
  void Take(TouchInput& touch, Ref<Block> block);
  bool IsDraggedBy(const TouchInput& touch) const;
  void Drop(Block& block);

  Ref<EventSystem> events;
  Ref<ConstructorInventory> inventory;
  Ref<Dumpster> dumpster;
  Ref<Block> draggedBlock;
  Ref<TouchInput> finger;
  glm::vec2 clickStartOffset{0};  // of the finger from the block when it was taken
  glm::vec2 dragOffset{0};        // and since the block follows, so that it does not jump
  bool follows = false;
};

}  // namespace nibbets::ConstructorMinigame
