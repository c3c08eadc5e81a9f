/*
 * Starts the tutorial sequence, with the first creature as guide, when the first story counts as
 * completed. If that stage is already reached at the start it begins at once, otherwise it listens
 * for tutorial progress until the stage is reported.
 */
#include "game/creatures/behaviour/AIScenarioSequencer.h"

#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"
#include "game/progression/TutorialAIS.h"

namespace nibbets {

void AIScenarioSequencer::onStarted() {
  // Only this exact stage starts the sequence directly; at any other one the component subscribes
  // and waits.
  if (TutorialManager::Instance && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted) return StartTutorialSequence();
  TutorialManager::OnTutorialProgress.add(this, &AIScenarioSequencer::OnTutorialProgress);
}

void AIScenarioSequencer::OnTutorialProgress(const TutorialManager::TutorialStageProgress& stage) {
  if (stage != TutorialManager::FirstStoryCompleted) return;
  // Unsubscribing first makes this happen once, so a second report of the stage cannot make a
  // second sequence.
  TutorialManager::OnTutorialProgress.remove(this, &AIScenarioSequencer::OnTutorialProgress);
  StartTutorialSequence();
}

void AIScenarioSequencer::StartTutorialSequence() {
  // Anything missing along this chain gives an empty reference, and then no sequence starts.
  const auto first = HouseCreatures::Instance ? HouseCreatures::Instance->GetAnimalObject(HouseCreatures::FirstAnimalKey) : Ref<SceneObject>();
  const auto guide = first ? first->get<GrownAnimal>() : Ref<GrownAnimal>();
  const auto made = guide && tutorialSequence ? instantiate(tutorialSequence) : Ref<SceneObject>();
  if (const auto sequence = made ? made->get<TutorialAIS>() : Ref<TutorialAIS>()) sequence->InitiateSequence(guide);
}

// Starts after `HouseController`, which brings the first creature into the house.
void AIScenarioSequencer::describe(Type<AIScenarioSequencer>& type) {
  type.field("tutorialSequence", &AIScenarioSequencer::tutorialSequence).order(Hook::Started, 60);
}

}  // namespace nibbets
