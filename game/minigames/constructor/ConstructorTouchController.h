#pragma once

#include "game/backbone/touches/ISceneTouchController.h"

namespace engine {
class EventSystem;
}

namespace nibbets::ConstructorMinigame {

class Block;
class ConstructorInventory;
class Dumpster;

// Lets the player drag the block under the finger to its place, back into the column or into the dumpster. Only one block can
// be dragged at a time, and only the finger that took the block moves it. A finger that has long stood still gives way to the next one.
class ConstructorTouchController : public ISceneTouchController {
 public:
  static constexpr int RaycastHitBuffer = 8;
  static constexpr float dragThreshold = 0.25f;  // units that the finger moves before the block follows
  static constexpr double kLongestPause = 2;     // seconds that a finger may stand still and keep its block from others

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
  void LetGoIfForgotten();  // drops the block when its finger is up but no `TouchEnd` came

 private:
  static glm::vec2 WorldPoint(glm::vec2 onScreen);
  static bool IsDown(const TouchInput& touch);
  static Ref<Block> BlockAt(glm::vec2 point);
  void GiveWay();
  void Take(TouchInput& touch, Ref<Block> block);
  bool IsDraggedBy(const TouchInput& touch) const;
  void NoteMove(glm::vec2 point);
  void MoveTo(glm::vec2 point);
  void Drop(Block& block, bool wasMoving);

  Ref<EventSystem> events;
  Ref<ConstructorInventory> inventory;
  Ref<Dumpster> dumpster;
  Ref<Block> draggedBlock;
  Ref<TouchInput> finger;
  glm::vec2 clickStartOffset{0};  // from the block to the finger when the block was taken
  glm::vec2 dragOffset{0};        // from the block to the finger since the block follows; without it the block would jump
  bool follows = false;
  glm::vec2 lastPlace{0};  // of the finger; not changed by small slips
  double movedAt = 0;      // when `lastPlace` changed
};

}  // namespace nibbets::ConstructorMinigame
