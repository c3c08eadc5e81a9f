/*
 * Shapes the rectangle that limits the camera around the open rooms, and decides at which of its
 * two sides a shadow and a mask appear. Rebuilding the open area writes the new outline first and
 * then compares its edges with the positions of the outermost items. The start of a story hides
 * both sides, and its end runs the comparison again. The shadows are placed anew from the collider
 * in each frame, so they follow its changes without being told.
 */
#include "game/house/rooms/ConfinerController.h"

#include <algorithm>

#include "game/house/things/ItemManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {
constexpr float kShadowDepth = -9;
}

// The corners go round the rectangle in order; swapping two neighbours would make the outline
// cross itself.
void ConfinerController::RebuildConfiner(engine::Bounds area) {
  confiner->setPath({{area.lower.x, area.lower.y}, {area.lower.x, area.upper.y}, {area.upper.x, area.upper.y}, {area.upper.x, area.lower.y}});
}

// Compares x only. With a confiner from 4 to 20 and an area from 0 to 10, the overlap runs from 4
// to 10 and the result is 0.6. An area of zero width returns 0 before the division.
float ConfinerController::CheckAreaWithinConfiner(engine::Bounds area) const {
  const auto inside = Bounds();
  const float left = std::max(inside.lower.x, area.lower.x), right = std::min(inside.upper.x, area.upper.x);
  return left >= right ? 0 : (right - left) / area.size().x;
}

// ---- The open rooms

void ActiveAreaConfinerController::RebuildConfiner(engine::Bounds newRoomBounds) {
  ConfinerController::RebuildConfiner(newRoomBounds);
  CheckBorders();
}

// With edges at 0 and 10 and a buffer of 2, x must lie between 2 and 8. A buffer of half the width
// or more accepts no point.
bool ActiveAreaConfinerController::CheckPointWithinBufferedConfiner(glm::vec2 point, float bufferSize) const {
  const auto area = Bounds();
  return area.lower.x + bufferSize < point.x && point.x < area.upper.x - bufferSize;
}

void ActiveAreaConfinerController::onStarted() {
  StoryTimeManager::OnStoryTimeStarted.add(this, &ActiveAreaConfinerController::HideBorders);
  StoryTimeManager::OnStoryTimeFinished.add(this, &ActiveAreaConfinerController::CheckBorders);
}

void ActiveAreaConfinerController::CheckBorders() {
  if (StoryTimeManager::IsPlaying() || !ItemManager::Instance) return;
  const auto [leftmost, rightmost] = ItemManager::Instance->GetSidemostItemPositions();
  const auto area = Bounds();
  // An item exactly on an edge does not count as beyond it.
  ShowBorder(leftmost < area.lower.x, area.upper.x < rightmost);
}

void ActiveAreaConfinerController::HideBorders() { ShowBorder(false, false); }

void ActiveAreaConfinerController::ShowBorder(bool left, bool right) {
  for (auto& part : {leftBorderShadow, leftInactiveMask}) part->setEnabled(left);
  for (auto& part : {rightBorderShadow, rightInactiveMask}) part->setEnabled(right);
}

void ActiveAreaConfinerController::onFrame() {
  ConfinerBorderShadow::Place(*leftBorderShadow, Bounds(), false);
  ConfinerBorderShadow::Place(*rightBorderShadow, Bounds(), true);
}

void ActiveAreaConfinerController::describe(Type<ActiveAreaConfinerController>& type) {
  using Self = ActiveAreaConfinerController;
  type.base<ConfinerController>();
  type.field("leftBorderShadow", &Self::leftBorderShadow).field("rightBorderShadow", &Self::rightBorderShadow);
  type.field("leftInactiveMask", &Self::leftInactiveMask).field("rightInactiveMask", &Self::rightInactiveMask);
}

// ---- Shadows

// Keeps the scale while one of the heights is 0: a scale of 0 could never grow again.
void ConfinerBorderShadow::Place(SpriteRenderer& shadow, const engine::Bounds& area, bool right) {
  // The measured height already contains the current scale, so the factor only corrects what is
  // left: a shadow of height 4 in an area of height 8 is doubled, and the next frame finds a
  // factor of 1.
  const float height = shadow.bounds().size().y;
  const float factor = height > 0 && area.size().y > 0 ? area.size().y / height : 1;
  shadow.transform->setPosition({right ? area.upper.x : area.lower.x, area.center().y, kShadowDepth});
  shadow.transform->setLocalScale({1, shadow.transform->localScale().y * factor, 1});
}

void ConfinerBorderShadow::onStarted() {
  StoryTimeManager::OnStoryTimeStarted.add(this, &ConfinerBorderShadow::Hide);
  StoryTimeManager::OnStoryTimeFinished.add(this, &ConfinerBorderShadow::Show);
}

void ConfinerBorderShadow::onFrame() { Place(*spriteRenderer, confiner->bounds(), isRightSide); }

void ConfinerBorderShadow::describe(Type<ConfinerBorderShadow>& type) {
  type.field("isRightSide", &ConfinerBorderShadow::isRightSide).field("confiner", &ConfinerBorderShadow::confiner);
}

}  // namespace nibbets
