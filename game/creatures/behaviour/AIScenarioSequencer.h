#pragma once

#include "framework/Prelude.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {

// Lets the first creature lead the player on, once the first story has been told.
class AIScenarioSequencer : public Component {
 public:
  static inline Single<AIScenarioSequencer> Instance;
  Ref<SceneObject> tutorialSequence;  // holds a TutorialAIS

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onStarted() override;
  static void describe(Type<AIScenarioSequencer>& type);

 private:
  void OnTutorialProgress(const TutorialManager::TutorialStageProgress& stage);
  void StartTutorialSequence();
};

}  // namespace nibbets
