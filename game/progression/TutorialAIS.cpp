#include "game/progression/TutorialAIS.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr float kCurtainCall = 30;  // in which the hero of a play stays with those who watched it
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

// The gift of a play falls where its hero stands.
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

// Again and again, as long as it stands there.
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

// A story may need the guide, and leaves it somewhere else.
bool TutorialAIS::RestsForStory() {
  const bool isTold = StoryTimeManager::IsPlayingOrStarting();
  const bool isOver = std::exchange(isResting, isTold) && !isTold;
  if (isTold) {
    reachedDestination = false;
    if (soundObject) soundObject->Stop();
  } else if (isOver && TutorialManager::Instance && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted) {
    animal->GetInterrupted(true, {});  // or a place is kept for it at the thing that it has already set out for
    TakeOver(animal);
    StepAside();
    leavesStageAt = Time::game() + kCurtainCall;
  }
  if (isTold || Time::game() < leavesStageAt) return true;
  const bool isCarried =
      animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Dragging || animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Falling;
  if (std::exchange(leavesStageAt, 0) > 0 && !isCarried) WalkThere();  // else it does so after its landing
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
