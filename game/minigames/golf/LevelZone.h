#pragma once

#include "game/minigames/golf/GameManager.h"

namespace nibbets::Golf {

// Sits beside a trigger of a level and passes its events on to the `GameManager`, which the level's template cannot refer to
// itself.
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
