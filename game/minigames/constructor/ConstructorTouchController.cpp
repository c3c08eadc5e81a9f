#include "game/minigames/constructor/ConstructorTouchController.h"

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/physics/Physics2D.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/constructor/Block.h"
#include "game/minigames/constructor/ConstructorInventory.h"
#include "game/minigames/constructor/Dumpster.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {

glm::vec2 ConstructorTouchController::WorldPoint(glm::vec2 onScreen) { return Camera::main()->screenToWorld({onScreen, 0}); }

bool ConstructorTouchController::IsDraggedBy(const TouchInput& touch) const { return draggedBlock && finger.get() == &touch; }

void ConstructorTouchController::TouchBegin(TouchInput& touch) {
  LetGoIfForgotten();
  if (const auto elements = events->elementsUnder(touch.touch.position); !elements.empty()) {
    if (elements.front()->transform->isBelow(inventory->transform)) GiveWay();  // the column then hands out another block
    return;
  }
  const auto block = BlockAt(WorldPoint(touch.touch.position));
  if (!block || block == draggedBlock) return;
  GiveWay();
  if (!IsDragging()) Take(touch, block);
}

Ref<Block> ConstructorTouchController::BlockAt(glm::vec2 point) {
  Ref<Block> nearest;
  float least = std::numeric_limits<float>::max();
  for (auto& hit : Physics2D::point(point, Layers::kAllButIgnored, RaycastHitBuffer)) {
    const auto block = hit.object ? hit.object->get<Block>() : Ref<Block>();
    if (!block || block->IsStatic()) continue;
    const float distance = glm::distance(point, glm::vec2(block->transform->position()));
    if (distance >= least) continue;
    least = distance;
    nearest = block;
  }
  return nearest;
}

// A thumb that holds the device at the right edge lies on the column, and takes a block that nobody wants to move.
void ConstructorTouchController::GiveWay() {
  if (!IsDragging() || Time::unscaled() - movedAt < kLongestPause) return;
  auto& block = *draggedBlock;
  draggedBlock = nullptr;
  Drop(block, false);
}

void ConstructorTouchController::Take(TouchInput& touch, Ref<Block> block) {
  draggedBlock = block;
  finger = &touch;
  clickStartOffset = WorldPoint(touch.touch.position) - glm::vec2(block->transform->position());
  follows = false;
  NoteMove(WorldPoint(touch.touch.position));
  block->OnDragStart(touch.Position());
}

void ConstructorTouchController::AssignDragObjectToTouch(TouchInput& touch, Ref<Transform> object) {
  const auto block = object ? object->object->get<Block>() : Ref<Block>();
  if (block && !IsDragging()) Take(touch, block);
}

void ConstructorTouchController::TouchContinue(TouchInput& touch, TouchPhase) {
  if (!IsDraggedBy(touch)) return;
  const glm::vec2 place(draggedBlock->transform->position());
  MoveTo(WorldPoint(touch.touch.position));
  inventory->TryShiftInventoryAtPos(place);
  dumpster->TryShowDumpster(place);
}

void ConstructorTouchController::NoteMove(glm::vec2 point) {
  lastPlace = point;
  movedAt = Time::unscaled();
}

void ConstructorTouchController::MoveTo(glm::vec2 point) {
  if (glm::distance(point, lastPlace) > dragThreshold) NoteMove(point);
  const auto way = point - (glm::vec2(draggedBlock->transform->position()) + clickStartOffset);
  if (!follows && glm::length(way) <= dragThreshold) return;
  if (!follows) dragOffset = clickStartOffset + dragThreshold * glm::normalize(way);
  follows = true;
  draggedBlock->SetDragMovePoint(point - dragOffset);
}

void ConstructorTouchController::TouchEnd(TouchInput& touch) {
  if (!IsDraggedBy(touch)) return;
  MoveTo(WorldPoint(touch.lastTouchPos));  // the last stretch of a quick swipe comes together with its end
  auto& block = *draggedBlock;
  draggedBlock = nullptr;
  Drop(block, touch.frameDeltaPosition != glm::vec2(0));
}

// A block whose finger was still moving when it was lifted has had no time to follow. Other blocks stay where the finger left them, and do
// not push on against a building.
void ConstructorTouchController::Drop(Block& block, bool wasMoving) {
  const auto place = block.GetDragMovePoint();
  const bool isAtDumpster = dumpster->TryShowDumpster(place);
  inventory->TryShiftInventoryAtPos(place);
  if (inventory->CheckPointInsideBounds(place) && inventory->TryInsertBlockAtPos(block, place))
    GameManager::Instance->DestroyBlock(&block);
  else if (isAtDumpster)
    dumpster->DumpBlock(&block);
  else if (wasMoving)
    block.LetGoAtMovePoint();
  else
    block.OnDragEnd({});
}

void ConstructorTouchController::TouchCancel(TouchInput& touch) {
  if (IsDraggedBy(touch)) LetGo();
}

void ConstructorTouchController::LetGo() {
  const auto block = std::exchange(draggedBlock, nullptr);
  if (!block) return;
  block->OnDragEnd({});
  inventory->CloseGap();
  dumpster->Close();
}

void ConstructorTouchController::LetGoIfForgotten() {
  if (!finger || !IsDown(*finger)) LetGo();
}

bool ConstructorTouchController::IsDown(const TouchInput& touch) {
  const int number = touch.touch.finger;
  if (number == TouchControls::MOUSE_FINGER) return Input::isHeld(MouseButton::Left);
  return std::any_of(Input::touches().begin(), Input::touches().end(),
                     [number](auto& known) { return known.finger == number && known.phase != TouchPhase::Ended; });
}

void ConstructorTouchController::ChangeTouchToCameraScroll(TouchInput&) { Log::error("ConstructorTouchController - nothing can be scrolled here"); }

}  // namespace nibbets::ConstructorMinigame
