#pragma once

#include "framework/Prelude.h"
#include "game/backbone/SceneTransitionManager.h"

namespace nibbets {

// A door of the house that leads into a mini-game. A creature dropped on it goes along.
class DoorLoadMinigame : public Component {
 public:
  bool minigameUnlocked = false;
  std::string travellingAnimal;  // who goes along; none while nobody has entered

  bool CanDragNibbetOnSlot() const {
    return travellingAnimal.empty() && !(SceneTransitionManager::Instance && SceneTransitionManager::Instance->IsTransitionActive());
  }
  void OnDragNibbetOnSlot(const std::string& animalKey) {
    if (travellingAnimal.empty()) travellingAnimal = animalKey;
  }
  static void describe(Type<DoorLoadMinigame>& type) { type.field("minigameUnlocked", &DoorLoadMinigame::minigameUnlocked); }
};

}  // namespace nibbets
