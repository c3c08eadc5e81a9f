#pragma once

#include "engine/draw/Renderer.h"
#include "framework/Prelude.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

// A door of the house that leads into a mini-game. A creature dropped on it goes along.
class DoorLoadMinigame : public Component {
 public:
  Minigame minigame = Minigame::PetsRacing;
  Ref<Renderer> renderer;
  bool minigameUnlocked = false;
  std::string travellingAnimal;  // who goes along; none while nobody has entered

  bool CanDragNibbetOnSlot() const {
    return travellingAnimal.empty() && !(SceneTransitionManager::Instance && SceneTransitionManager::Instance->IsTransitionActive());
  }
  void OnDragNibbetOnSlot(const std::string& animalKey) {
    if (travellingAnimal.empty()) travellingAnimal = animalKey;
  }
  void onCreated() override;
  static void describe(Type<DoorLoadMinigame>& type) {
    type.field("minigame", &DoorLoadMinigame::minigame).field("renderer", &DoorLoadMinigame::renderer).field("minigameUnlocked", &DoorLoadMinigame::minigameUnlocked);
  }
};

}  // namespace nibbets
