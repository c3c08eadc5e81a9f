#pragma once

#include "game/minigames/golf/GameManager.h"

namespace nibbets::Golf {

// Sits beside a trigger of a level and tells the game what has happened there. Levels are made before the game that they are
// played in, and cannot name it.
class LevelZone : public Component {
 public:
  void OnBallFallIntoLava() { GameManager::Instance->OnBallFallIntoLava(); }
  void OnFallOutOfBounds() { GameManager::Instance->OnFallOutOfBounds(); }
  void OnBallFinishLevel() { GameManager::Instance->OnBallFinishLevel(); }
  void ChangeBallGravity() { GameManager::Instance->ChangeBallGravity(); }

  static void describe(Type<LevelZone>& type) {
    type.method("OnBallFallIntoLava", &LevelZone::OnBallFallIntoLava).method("OnFallOutOfBounds", &LevelZone::OnFallOutOfBounds);
    type.method("OnBallFinishLevel", &LevelZone::OnBallFinishLevel).method("ChangeBallGravity", &LevelZone::ChangeBallGravity);
  }
};

}  // namespace nibbets::Golf
