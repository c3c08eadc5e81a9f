#include "game/progression/TutorialAIS.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr float kStayAfterStory = 30;  // seconds for which the guide stays with the player after a story
constexpr float kStepAside = 3;

}  // namespace

void TutorialAIS::InitiateSequence(Ref<GrownAnimal> guide) {
  TakeOver(guide);
  WalkThere();
}

void TutorialAIS::TakeOver(Ref<GrownAnimal> guide) {
  animal = guide;
  animal->behaviourState = GrownAnimal::ANIMAL_BEHAVIOUR_STATE::Tutorial;
  animal->animalAI->SelectAction(emptyAction);
}

void TutorialAIS::WalkThere() {
  reachedDestination = false;
  tutorialDestination.y = HouseFloor::GetFloorYFromZStatic(tutorialDestination.z);
  animal->WalkTo(
      tutorialDestination,
      [self = Ref<TutorialAIS>(this)](bool) {
        if (self && self->animal) self->Arrive();
      },
      true, true, -1);
}

void TutorialAIS::Arrive() {
  reachedDestination = true;
  Wave();
  Call();
}

// Makes room for the story's rewards, which drop where the guide stands when the story ends.
void TutorialAIS::StepAside() {
  const auto stage = animal->transform->position();
  const float way = std::clamp(tutorialDestination.x - stage.x, -kStepAside, kStepAside);
  animal->WalkTo(
      stage + glm::vec3(way, 0, 0),
      [self = Ref<TutorialAIS>(this)](bool) {
        if (self && self->animal) self->Wave();
      },
      true, true, -1);
}

void TutorialAIS::Wave() {
  animal->PlayAnimation("emotions/facePositive01", true, TrackFace);
  animal->PlayAnimation("storytime/bodyLeftShowUp01", true, TrackBody);
}

// The guide calls the player, and repeats the call as long as it stands at its destination.
void TutorialAIS::Call() {
  const auto callAgain = [self = Ref<TutorialAIS>(this)] {
    if (!self || !self->reachedDestination || !self->IsThere()) return;
    self->after(AnimalDoorSoundDelay, [self] {
      if (self->reachedDestination && self->IsThere()) self->Call();
    });
  };
  if (!doorReachSounds.empty())
    soundObject =
        SoundManager::Play(Ref<Transform>(animal->transform), &Random::choice(doorReachSounds), false, {}, SoundManager::kNoBeat, true, callAgain);
}

bool TutorialAIS::IsThere() const { return animal && glm::distance(animal->transform->position(), tutorialDestination) <= MinPositionCheckDistance; }

// True while a story needs the guide, and for `kStayAfterStory` seconds after the first story. The story may leave the guide
// anywhere, so the guide has to walk back to its destination then.
bool TutorialAIS::RestsForStory() {
  const bool isTold = StoryTimeManager::IsPlayingOrStarting();
  const bool isOver = isResting && !isTold;
  isResting = isTold;
  if (isTold) {
    reachedDestination = false;
    if (soundObject) soundObject->Stop();
  } else if (isOver && TutorialManager::Instance && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted) {
    animal->GetInterrupted(true, {});  // frees the place at a thing of the house that the guide may already be walking to
    TakeOver(animal);
    StepAside();
    leavesStageAt = Time::game() + kStayAfterStory;
  }
  if (isTold || Time::game() < leavesStageAt) return true;
  const bool isCarried =
      animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Dragging || animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Falling;
  const bool hasStayed = leavesStageAt > 0;
  leavesStageAt = 0;
  if (hasStayed && !isCarried) WalkThere();  // a guide that is being carried walks there after its landing
  return false;
}

void TutorialAIS::onFrame() {
  if (!animal || RestsForStory() || (!reachedDestination && animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Moving) || IsThere()) return;
  if (soundObject) soundObject->Stop();
  reachedDestination = false;
  if (animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::None) WalkThere();
}

void TutorialAIS::describe(Type<TutorialAIS>& type) {
  using T = TutorialAIS;
  type.field("tutorialDestination", &T::tutorialDestination).field("emptyAction", &T::emptyAction).field("doorReachSounds", &T::doorReachSounds);
}

}  // namespace nibbets
