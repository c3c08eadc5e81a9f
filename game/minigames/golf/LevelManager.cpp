/*
 * Keeps the lists of a level's stars and movable parts and answers questions about them. Creation
 * fills and tidies the lists, and the start then hands each star its settings. The counts rest on
 * `wasCollected`, which changes only in `NoteCollected`, so that has to run before they are read.
 */
#include "game/minigames/golf/LevelManager.h"

#include <algorithm>

namespace nibbets::Golf {

void LevelManager::onCreated() {
  // This lets `onStarted` use `item.reward` without a check.
  std::erase_if(rewards, [](auto& item) { return !item.reward; });  // the level's file names a star that is not there
  // Only direct children with the tag are found; a part nested deeper would miss `BeginAgain` and
  // `IsColorActive`.
  for (auto* child : transform->children())
    if (auto part = child->object->tag == "GolfInteractable" ? child->object->get<Interactable>() : Ref<Interactable>())
      interactables.push_back(part);
}

void LevelManager::onStarted() {
  for (auto& item : rewards) {
    item.reward->mustCollect = item.mustCollect;
    item.reward->SetCurrency(item.currencyItem.name);
  }
}

bool LevelManager::IsColorActive(InteractableColor color) const {
  return std::any_of(interactables.begin(), interactables.end(), [color](auto& part) { return part && part->GetInteractableColor() == color; });
}

void LevelManager::BeginAgain() {
  for (auto& part : interactables)
    if (part) part->BeginAgain();
}

void LevelManager::NoteCollected() {
  // The `|=` keeps a star counted once its object is gone and `item.reward` is empty.
  for (auto& item : rewards) item.wasCollected |= item.reward && item.reward->IsCollected();
}

int LevelManager::CollectedCount() const {
  return static_cast<int>(std::count_if(rewards.begin(), rewards.end(), [](auto& item) { return item.wasCollected; }));
}

// Optional stars never block the win, and a level without required stars passes at once.
bool LevelManager::AreAllRequiredCollected() const {
  return std::all_of(rewards.begin(), rewards.end(), [](auto& item) { return !item.mustCollect || item.wasCollected; });
}

void LevelManager::describe(Type<LevelManager>& type) {
  using Self = LevelManager;
  type.field("spawnBounds", &Self::spawnBounds).field("levelCollider", &Self::levelCollider).field("rewards", &Self::rewards);
  type.field("levelBackgroundSprite", &Self::levelBackgroundSprite).field("isBackgroundRepeating", &Self::isBackgroundRepeating);
}

}  // namespace nibbets::Golf
