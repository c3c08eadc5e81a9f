#include "game/creatures/GrownAnimal.h"

#include "game/backbone/DraggableCameraSubscriptionHandler.h"
#include "game/backbone/SoundManager.h"
#include "game/house/HouseController.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {

using Body = GrownAnimal::ANIMAL_BODY_STATE;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

void GrownAnimal::describe(Type<GrownAnimal>& type) {
  type.base<Animal>().field("eatStart01", &GrownAnimal::eatStart01).field("eat01", &GrownAnimal::eat01).field("eatEnd01", &GrownAnimal::eatEnd01);
}

void GrownAnimal::onCreated() {
  animalAI = std::make_unique<AnimalAI>(Ref<GrownAnimal>(this));
  eyeController = object->get<EyeController>();
  sleepController = object->get<SleepController>();
  jumpingController = object->get<JumpingController>();
}

void GrownAnimal::Init(const std::string& key) {
  Animal::Init(key);
  animalParams.Init();
  if (sleepController) sleepController->Init();
  if (jumpingController) jumpingController->Init();
  const bool isGuide = TutorialManager::Instance && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted &&
                       key == HouseController::FirstAnimalKey;
  behaviourState = isGuide ? Behaviour::Tutorial : Behaviour::AI;
  ChangeBodyState(Body::None);
}

void GrownAnimal::GetInterrupted(bool instant, Callback callback) {
  if (sleepController && sleepController->IsSleeping) return sleepController->End(instant, std::move(callback));
  StopAnimationRoutines();
  ChangeBodyState(Body::None);
  if (callback) callback();
}

void GrownAnimal::GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete) {
  behaviourState = Behaviour::Manual;
  HideBubble(true);
  GetInterrupted(true, [this, emptyAction, onComplete = std::move(onComplete)] {
    animalAI->currentAction = emptyAction;
    ChangeBodyState(Body::None);
    if (onComplete) onComplete();
  });
}

void GrownAnimal::EndStoryTime() {
  behaviourState = Behaviour::AI;
  GetInterrupted(true, {});
  animalAI->currentAction = nullptr;
  Animal::EndStoryTime();
  if (const auto callback = std::exchange(storyTimeEndCallback, {})) callback();
}

// It finds no way yet.
void GrownAnimal::WalkTo(glm::vec3, Ending callback, bool, bool, float) {
  if (callback) callback(false);
}

void GrownAnimal::Sleep(int time, SleepEnding callback) {
  ChangeBodyState(Body::Sleeping);
  const auto now = Time::unixSeconds();
  sleepController->StartSleepFor({now, now + time}, facingDirection, [this, callback = std::move(callback)](bool success, float slept) {
    if (success) CalculateChangeValue();
    if (callback) callback(success, slept);
  });
}

void GrownAnimal::EatFood(const std::string&, Callback callback) {
  ChangeBodyState(Body::Eating);
  SoundManager::PlayRandom(Ref<Transform>(transform), eat01);
  PlayAnimation("food/bodyFrontEat01", false, TrackBody, [this, callback = std::move(callback)] {
    ChangeBodyState(Body::None);
    if (callback) callback();
  });
}

bool GrownAnimal::IsInterruptible(bool) {
  if (behaviourState == Behaviour::Manual) return false;
  return behaviourState == Behaviour::Tutorial || (bodyState() != Body::Eating && bodyState() != Body::Dragging);
}

void GrownAnimal::OnDragStart(glm::vec3) {
  if (bodyState() == Body::Dragging) return;
  cachedBehaviourState = behaviourState;
  behaviourState = Behaviour::Manual;
  ChangeBodyState(Body::Dragging);
}

void GrownAnimal::OnDragEnd(glm::vec3 touchPos) { OnDragCanceled(touchPos); }

void GrownAnimal::OnDragCanceled(glm::vec3) {
  LeaveDrag();
  if (bodyState() == Body::Dragging) FallToFloor();
}

void GrownAnimal::LeaveDrag() {
  if (const auto followers = Ref<DraggableCameraSubscriptionHandler>(DraggableCameraSubscriptionHandler::Instance))
    followers->UnsubscribeToCameraUpdate(Ref<IDraggable>(this));
  if (HouseController::Instance) std::erase(HouseController::Instance->draggedAnimals, Ref<GrownAnimal>(this));
  if (cachedBehaviourState != Behaviour::None) behaviourState = std::exchange(cachedBehaviourState, Behaviour::None);
}

void GrownAnimal::FallToFloor() {
  auto place = transform->position();
  place.y = HouseController::GetFloorYFromZStatic(place.z);
  transform->setPosition(place);
  ChangeBodyState(Body::None);
}

void GrownAnimal::EnableDisableNavmeshAgent(bool state) {
  if (const auto agent = object->get<NavAgent>()) agent->setEnabled(state);
}

}  // namespace nibbets
