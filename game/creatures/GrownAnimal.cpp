/*
 * Keeps the body state, needs and place of a creature that walks about, and hands it over to
 * stories and back. Init starts the endless loss of needs, and the frame methods then drive the
 * AI, the motor and the foam and keep the creature inside the house. Changes of the body state go
 * through ChangeBodyState, which cleans up after the old state before it prepares the new one.
 * Stories first interrupt the present action and switch the behaviour to Manual; their end returns
 * it to AI.
 */
#include "game/creatures/GrownAnimal.h"

#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/TutorialManager.h"

// The cast needs the complete class, which is known here. An object of another kind gives a null
// pointer.
template <>
engine::Ref<nibbets::GrownAnimal> engine::mortalAs(engine::Mortal* mortal) {
  return Ref<nibbets::GrownAnimal>(dynamic_cast<nibbets::GrownAnimal*>(mortal));
}

// The states and needs of a creature that walks about, and how stories take it over and give it back.
namespace nibbets {

using Body = GrownAnimal::ANIMAL_BODY_STATE;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

void GrownAnimal::describe(Type<GrownAnimal>& type) {
  type.base<Animal>().field("eatStart01", &GrownAnimal::eatStart01).field("eat01", &GrownAnimal::eat01).field("eatEnd01", &GrownAnimal::eatEnd01);
}

void GrownAnimal::onCreated() {
  skeletonAnimation = object->get<SkeletonRenderer>();
  // The AI is used without a check in the methods below, so it has to exist before the first
  // change of state; the motor and the controllers may be absent.
  animalAI = std::make_unique<AnimalAI>(*this, object->get<NavAgent>());
  foamController = std::make_unique<AnimalFoamController>(*this);
  animalMotor = object->get<AnimalMotor>();
  eyeController = object->get<EyeController>();
  sleepController = object->get<SleepController>();
  jumpingController = object->get<JumpingController>();
  movementController = object->get<WalkController>();
}

void GrownAnimal::Init(const std::string& key) {
  Animal::Init(key);
  animalParams.Init();
  if (sleepController) sleepController->Init();
  if (jumpingController) jumpingController->Init();
  if (movementController) movementController->Init();
  const bool isGuide = TutorialManager::Instance && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted &&
                       key == HouseCreatures::FirstAnimalKey;
  behaviourState = isGuide ? Behaviour::Tutorial : Behaviour::AI;
  ChangeBodyState(Body::None);
  // Without this a second Init would leave two loops running, and needs would fall twice as fast.
  needs.stop();
  needs = start(LoseNeeds());
}

// ---- What the body is doing

void GrownAnimal::ChangeBodyState(Body next) {
  // Asking for the present state does nothing and raises no event.
  if (next == _bodyState) return;
  const auto old = _bodyState;
  // Leaving comes before entering: from Idle to Eating, the first clears
  // bodyStateIsCustomAnimating and the second sets it, so it ends as true.
  LeaveState(old);
  EnterState(next, old);
  // Listeners still read the old value from bodyState(). They must not change the state
  // themselves, as the next line would overwrite it.
  BodyStateChangeEvent(old, next);
  _bodyState = next;
}

void GrownAnimal::LeaveState(Body old) {
  if (old == Body::Idle || old == Body::Eating || old == Body::Moving) bodyStateIsCustomAnimating = false;
  if (old == Body::Moving && movementController) movementController->End(false, {});
  // Speed from the fall or the drag must not carry over into the next state.
  if ((old == Body::Falling || old == Body::Dragging) && animalMotor && animalMotor->rb) animalMotor->rb->velocity = {};
}

void GrownAnimal::EnterState(Body next, Body old) {
  // A fall that ends in another state, such as Dragging when the creature is caught again, raises
  // no event.
  if (old == Body::Falling && (next == Body::None || next == Body::Idle)) FallEndEvent();
  if (next == Body::Eating) bodyStateIsCustomAnimating = true;
  if (next == Body::Moving) {
    EnableDisableNavmeshAgent(true);
    if (const auto agent = animalAI->navigation_agent) agent->updatePosition = true;
  }
  // Looks at the behaviour from before the creature was picked up, not at the present one.
  if (next == Body::Dragging && cachedBehaviourState == Behaviour::AI) animalAI->SetCurrentAction({});
  // The agent stays off until Moving turns it on again; entering Idle or None does not.
  if (next == Body::Dragging || next == Body::Jumping || next == Body::Animating) EnableDisableNavmeshAgent(false);
}

void GrownAnimal::EnableDisableNavmeshAgent(bool state) {
  if (const auto agent = animalAI->navigation_agent) agent->setEnabled(state);
}

// ---- Its frame

void GrownAnimal::onFrame() {
  if (!skinController) return;  // `Init` has not been called yet
  animalAI->ManualUpdate();
  if (animalMotor && (bodyState() == Body::Falling || bodyState() == Body::Dragging)) animalMotor->ManualUpdate();
  facingDirection = transform->position().x < prevPos.x ? Direction::Left : Direction::Right;
  prevPos = transform->position();
  if (bodyState() == Body::Idle) idlingTimer -= Time::delta();
  foamController->Update();
}

// Keeps the creature above the floor, and between the front and the back of the house.
void GrownAnimal::onLate() {
  const auto place = transform->position();
  const float floor = HouseFloor::GetFloorYFromZStatic(place.z);
  // A creature below the floor is lifted, while one above it keeps its height, so it can still
  // jump, fall or be carried. The front limit must not be greater than the back limit, as clamp
  // requires.
  const glm::vec3 inside(place.x, std::max(place.y, floor), glm::clamp(place.z, HouseFloor::LIMIT_BOUNDS_FRONT_Z, HouseFloor::LIMIT_BOUNDS_BACK_Z));
  if (inside != place) transform->setPosition(inside);
}

void GrownAnimal::onBecameVisible() {
  if (!skeletonAnimation || !skeletonAnimation->skeleton()) return;
  skeletonAnimation->skeleton()->setToSetUpPose();
  // Comes after the reset, so that the setup pose does not replace the foam.
  foamController->ApplyFoamAmount();
}

// ---- Its needs

Routine GrownAnimal::LoseNeeds() {
  for (;;) {
    // Waits first, so a creature loses nothing right after Init.
    co_await seconds(needUpdateInterval);
    SubtractStandardNeedAmount();
  }
}

void GrownAnimal::SubtractStandardNeedAmount() {
  // With a changeValue of 1, a waking creature loses 1 energy, 2 fun, 2 social and 1 hunger per
  // round; a sleeping one keeps its energy.
  if (bodyState() != Body::Sleeping) ChangeNeedValue(ENERGY, -changeValue);
  ChangeNeedValue(FUN, -2 * changeValue);
  ChangeNeedValue(SOCIAL, -2 * changeValue);
  ChangeNeedValue(HUNGER, -changeValue);
}

// ---- Stories

void GrownAnimal::GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete) {
  behaviourState = Behaviour::Manual;
  if (IsBubbleShowing()) HideBubble(true);
  if (QPMManager::Instance) QPMManager::Instance->TryLockAnimal(animalKey);
  // The rest waits in the callback, because a thing in use may have to release the creature first.
  GetInterrupted(true, [this, emptyAction, onComplete = std::move(onComplete)] {
    // The interrupted action may have changed the behaviour state at its end, and left its expression on the face.
    behaviourState = Behaviour::Manual;
    spineAnimationsController->ResetTrack(TrackFace);
    animalAI->movementCallback = {};
    animalAI->SetCurrentAction(emptyAction);
    ChangeBodyState(Body::None);
    if (onComplete) onComplete();
  });
}

void GrownAnimal::EndStoryTime() {
  behaviourState = Behaviour::AI;
  GetInterrupted(true, {});
  animalAI->SetCurrentAction({});
  const auto agent = animalAI->navigation_agent;
  if (agent && agent->isEnabled()) animalAI->InterruptMovement(true, {});
  const Ref<GrownAnimal> self(this);
  // A story may end in a part of the house that the creature cannot reach; it then starts again
  // from the default place.
  if (HouseAreas::Instance && !HouseAreas::Instance->CheckHouseAreaAccessibility(self, transform->position()))
    transform->setPosition(*HouseCreatures::defaultAnimalSpawnPos);
  // Read again, since the creature may just have been moved; its height is then set to the floor
  // at that depth.
  const auto place = transform->position();
  transform->setPosition({place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z});
  transform->setParent({});
  bodyStateIsCustomAnimating = false;
  Animal::EndStoryTime();
  // The member is emptied before the call, so the callback runs once, and a new one that it sets
  // for the next story is kept.
  if (const auto callback = std::exchange(storyTimeEndCallback, {})) callback();
}

}  // namespace nibbets
