#include "game/minigames/MinigameManager.h"

#include "game/backbone/GameManager.h"

namespace nibbets {
namespace {

const char* SceneOf(Minigame minigame) {
  switch (minigame) {
    case Minigame::Drawing:
      return "Drawing";
    case Minigame::HatDecoration:
      return "HatDecoration";
    case Minigame::Golf:
      return "Golf";
    case Minigame::Jumper:
      return "JumperV3";
    case Minigame::Constructor:
      return "Constructor";
    default:
      return "PetsRacing";
  }
}

}  // namespace

void MinigameManager::onCreated() {
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  minigamesSavedData.emplace(UnlockedMinigamesDataString, "0;0", '|', true, true);
}

MinigameState MinigameManager::GetMinigameState(Minigame minigame) {
  const auto& saved = minigamesSavedData->GetValue(static_cast<int>(minigame));
  return !saved.empty() && saved[0] == '1' ? MinigameState::Unlocked : MinigameState::Locked;
}

bool MinigameManager::LoadMinigame(Minigame minigame, const std::string& additionalInstructions, bool didMinigameRestart) {
  if (additionalInstructions.find_first_not_of(" \t\r\n") != std::string::npos) minigameInstructions = additionalInstructions;
  minigameRestarted = didMinigameRestart;
  return GameManager::Instance->ChangeScene(SceneOf(minigame));
}

}  // namespace nibbets
