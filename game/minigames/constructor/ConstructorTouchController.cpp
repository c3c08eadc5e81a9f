#include "game/minigames/constructor/ConstructorTouchController.h"

#include "engine/draw/Camera.h"
#include "engine/physics/Physics2D.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/minigames/constructor/ConstructorInventory.h"
#include "game/minigames/constructor/Dumpster.h"
#include "game/minigames/constructor/GameManager.h"

namespace nibbets::ConstructorMinigame {

glm::vec2 ConstructorTouchController::WorldPoint(glm::vec2 onScreen) { return Camera::main()->screenToWorld({onScreen, 0}); }

// ---- Taking blocks

void ConstructorTouchController::TouchBegin(TouchInput& touch) {
  LetGoOfForgotten();
  if (!events->elementsUnder(touch.touch.position).empty()) return;
  if (const auto block = BlockAt(WorldPoint(touch.touch.position))) Take(touch, block);
}

// The nearest one that nobody holds.
Ref<Block> ConstructorTouchController::BlockAt(glm::vec2 point) {
  Ref<Block> nearest;
  float least = std::numeric_limits<float>::max();
  for (auto& hit : Physics2D::point(point, Layers::kAllButIgnored, RaycastHitBuffer)) {
    const auto block = hit.object ? hit.object->get<Block>() : Ref<Block>();
    if (!block || block->IsStatic() || TouchControls::Instance->IsDraggingObject(block)) continue;
    const float distance = glm::distance(point, glm::vec2(block->transform->position()));
    if (distance >= least) continue;
    least = distance;
    nearest = block;
  }
  return nearest;
}

void ConstructorTouchController::Take(TouchInput& touch, Ref<Block> block) {
  touch.dragObject = block;
  held.emplace_back(block, WorldPoint(touch.touch.position));
}

void ConstructorTouchController::AssignDragObjectToTouch(TouchInput& touch, Ref<Transform> object) {
  if (const auto block = object ? object->object->get<Block>() : Ref<Block>()) Take(touch, block);
}

// ---- Dragging

BlockInHand* ConstructorTouchController::HeldBy(const TouchInput& touch) {
  const auto found = std::ranges::find_if(held, [&](auto& hold) { return hold.block && touch.dragObject == hold.block; });
  return found == held.end() ? nullptr : &*found;
}

void ConstructorTouchController::TouchContinue(TouchInput& touch, TouchPhase) {
  if (auto* hold = HeldBy(touch)) hold->MoveTo(WorldPoint(touch.touch.position));
}

void ConstructorTouchController::OnFrame() {
  LetGoOfForgotten();
  std::vector<glm::vec2> places;
  for (auto& hold : held) places.push_back(hold.Place());
  inventory->MakeRoomFor(places);
  dumpster->OpenFor(places);
}

void ConstructorTouchController::ChangeTouchToCameraScroll(TouchInput&) { Log::error("ConstructorTouchController - nothing can be scrolled here"); }

// ---- Letting go

void ConstructorTouchController::TouchEnd(TouchInput& touch) {
  auto* hold = HeldBy(touch);
  if (!hold) return;
  hold->MoveTo(WorldPoint(touch.lastTouchPos));  // the last stretch of a quick swipe comes together with its end
  const auto block = hold->block;
  std::erase_if(held, [&](auto& other) { return other.block == block; });
  Drop(*block, touch.frameDeltaPosition != glm::vec2(0));
}

// A block whose finger was still moving when it was lifted has had no time to follow. Other blocks stay where the finger left them, and do
// not push on against a building.
void ConstructorTouchController::Drop(Block& block, bool wasMoving) {
  const auto place = block.GetDragMovePoint();
  if (inventory->CheckPointInsideBounds(place) && inventory->TryInsertBlockAtPos(block, place))
    GameManager::Instance->DestroyBlock(&block);
  else if (dumpster->CheckWithinDistance(place))
    dumpster->DumpBlock(&block);
  else if (wasMoving)
    block.LetGoAtMovePoint();
  else
    block.OnDragEnd({});
}

// A thumb that rests on the column is canceled, too, when it is lifted after another finger has moved. Its block goes back there, since
// nobody can reach a block behind the column.
void ConstructorTouchController::TouchCancel(TouchInput& touch) {
  if (touch.touch.rests()) return TouchEnd(touch);
  touch.dragObject = {};
  LetGoOfForgotten();
}

void ConstructorTouchController::LetGoOfForgotten() {
  std::erase_if(held, [](auto& hold) {
    if (hold.block && TouchControls::Instance->IsDraggingObject(hold.block)) return false;
    if (hold.block) hold.block->OnDragEnd({});
    return true;
  });
}

void ConstructorTouchController::LetGo() {
  for (auto& hold : std::exchange(held, {}))
    if (hold.block) hold.block->OnDragEnd({});
}

}  // namespace nibbets::ConstructorMinigame
