/*
 * Decides what a grown creature does next and steers its walks. `ManualUpdate` asks for a decision
 * when a creature without an action is neither idle nor moving, and advances the walk of a moving
 * one. A decision invokes the action that `BehaviourSelector` picks, or falls back to roaming or
 * idling, and the callbacks of these lead to the next decision. A walk reports through
 * `movementCallback`: true on arrival, false on interruption. `_currentAction` decides which rules
 * of arrival apply.
 */
#include "game/creatures/behaviour/AnimalAI.h"

#include <algorithm>
#include <cmath>

#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/BehaviourSelector.h"
#include "game/creatures/behaviour/CreatureTrace.h"
#include "game/creatures/bodies/WalkController.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

constexpr float kAnySpeed = -1;
constexpr float kIdleTime = 5;
constexpr float kBubbleTime = 5;
constexpr float kAboveHouse = 50;  // height from which a ray looks for the floor

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;
using Body = GrownAnimal::ANIMAL_BODY_STATE;

std::string Text(glm::vec3 place) { return "(" + std::to_string(place.x) + ", " + std::to_string(place.y) + ", " + std::to_string(place.z) + ")"; }

}  // namespace

AnimalAI::AnimalAI(GrownAnimal& animal, Ref<NavAgent> agent) : navigation_agent(agent), animal(animal) {
  // The agent moves the creature but must not turn it; the direction is passed on as the sign of
  // the speeds in `AnimateWalk`.
  if (agent) agent->updateRotation = false;
}

void AnimalAI::SetCurrentAction(Ref<AIAction> action) {
  // The house takes its record before the action changes, and also when the action is only being
  // cleared.
  if (HouseManager::Instance && !animal.animalKey.empty()) HouseManager::Instance->AddAnimalHouseData(animal.animalKey);
  _currentAction = action;
  if (!action) return;
  // Clearing the action returns before this, so the last actions and the count of vain decisions
  // outlive the end of an action.
  lastAction = lastNonNullAction = action;
  decisionsInVain = 0;
}

// ---- Deciding

bool AnimalAI::BehaviourUpdatesAI() const { return animal.behaviourState == Behaviour::AI && BodyStateUpdatesAI(); }

bool AnimalAI::BodyStateUpdatesAI() const {
  const auto state = animal.bodyState();
  return state != Body::Eating && state != Body::Jumping && state != Body::Falling && state != Body::Dragging;
}

void AnimalAI::ManualUpdate() {
  // Idle and moving creatures are left out because the end of their idling or walk asks for the
  // next decision; deciding here too would cut it short.
  if (BehaviourUpdatesAI() && !_currentAction && animal.bodyState() != Body::Idle && animal.bodyState() != Body::Moving) DecideNewAction();
  if (animal.bodyState() == Body::Moving && navigation_agent && navigation_agent->isEnabled()) Walk();
}

void AnimalAI::DecideNewAction() {
  if (!BehaviourUpdatesAI()) return;
  TraceCreature(animal, " Deciding New Action.");
  if (StoryTimeManager::IsPlaying()) return Idle(false);  // a creature on its way would walk through the picture, past the actors
  const Ref<GrownAnimal> self(&animal);
  SetCurrentAction(BehaviourSelector::SelectNextAction(self));
  // If a bubble is already showing, `ShowNeed` is not called and `calls` stays false, so an idle
  // below may still use its special animation.
  const bool calls = !animal.IsBubbleShowing() && ShowNeed(_currentAction);
  if (const auto chosen = _currentAction) {
    // The intent comes before the start, so that other creatures that check with `checkIntent`
    // find the place taken. The local `chosen` matters because an action may end at once and clear
    // `_currentAction`.
    chosen->DeclareIntent(self);
    return chosen->InvokeAction(self, Finisher());
  }
  lastAction = {};
  ++decisionsInVain;
  constexpr int kStrolls = 70;
  // About seven in ten decisions without an action lead to a stroll, the others to idling.
  if (Random::range(0, 100) < kStrolls)
    Roam();
  else
    Idle(!calls);
}

// Shows a bubble with food or sleep if the chosen action serves that need, or if the need is at 0 and the chosen action
// serves neither. Returns whether there is such a need.
bool AnimalAI::ShowNeed(Ref<AIAction> chosen) {
  const Ref<GrownAnimal> self(&animal);
  const auto thing = chosen.as<ObjectOfInterest>();
  const auto type = thing ? thing->objectType : OOI_TYPE::GENERIC;
  // Needs at 0 count only when the action serves neither food nor sleep. With no action and both
  // needs at 0, the food bubble wins if food is within reach, otherwise the sleep bubble shows.
  const bool isHungry =
      type == OOI_TYPE::FOOD || (type == OOI_TYPE::GENERIC && animal.GetNeedValue(HUNGER) == 0 && BehaviourSelector::IsFoodWithinReach(self));
  const bool isSleepy = type == OOI_TYPE::SLEEP || (type == OOI_TYPE::GENERIC && animal.GetNeedValue(ENERGY) == 0);
  if (!isHungry && !isSleepy) return false;
  // The need is still reported when no bubble can be shown, since the caller chooses the kind of
  // idling by it.
  if (StoryTimeManager::IsPlaying() || !HouseAreas::Instance) return true;
  const auto& house = *HouseCreatures::Instance;
  const auto& hunger = self->IsAdult() ? house.hungerEmoticonAdult : house.hungerEmoticonKid;
  animal.ShowBubble(isHungry ? hunger : house.sleepEmoticon, kBubbleTime);
  return true;
}

void AnimalAI::Idle(bool canPlaySpecialAnim) {
  TraceCreature(animal, " Selected Idling.");
  animal.IdleInPlace(
      false, kIdleTime,
      [this](bool success) {
        TraceCreature(animal, " Finished Idling.");
        // After an interruption the interrupter decides what follows, so neither the action nor
        // the next decision is touched here.
        if (!success) return;
        FinishActionSequence(true);
        DecideNewAction();
      },
      canPlaySpecialAnim);
}

void AnimalAI::Roam() {
  constexpr int kTries = 51;
  constexpr float kFurthest = 20, kNearest = 3, kDepth = 1.5f, kOnMesh = 0.25f;
  const Ref<GrownAnimal> self(&animal);
  const auto from = animal.transform->position();
  for (int i = 0; i < kTries; ++i) {
    // A draw near 0 is pushed outwards, so that a stroll is more than a step on the spot: 1.2
    // becomes 3, and -0.5 becomes -3.
    float x = Random::range(-kFurthest, kFurthest);
    if (std::abs(x) < kNearest) x = x < 0 ? -kNearest : kNearest;
    const float z = from.z + Random::range(-kDepth, kDepth);
    // The height comes from the floor at the drawn depth. A spot counts only if the mesh lies
    // within 0.25 of it and its area is open to this creature; otherwise the loop draws again.
    const auto spot = NavMesh::sample({from.x + x, HouseFloor::GetFloorYFromZStatic(z), z}, kOnMesh);
    if (!spot || !HouseAreas::Instance || !HouseAreas::Instance->CheckHouseAreaAccessibility(self, spot->point)) continue;
    return RoamTo(spot->point);
  }
  // No place was found, since the player has carried the creature far into rooms that are closed to it: it walks back to where
  // the first creature arrived.
  if (HouseAreas::Instance && !HouseAreas::Instance->CheckHouseAreaAccessibility(self, from)) return RoamTo(*HouseCreatures::defaultAnimalSpawnPos);
  Log::error("AnimalAI - Random destination selection has failed too many times.");
}

void AnimalAI::RoamTo(glm::vec3 target) {
  TraceCreature(animal, " Selected Roaming. Target: " + Text(target) + ".");
  animal.WalkTo(
      target,
      [this](bool success) {
        TraceCreature(animal, std::string(" Roaming Finished (success: ") + TraceWord(success) + ")");
        if (success) DecideNewAction();
      },
      true, true, kAnySpeed);
}

void AnimalAI::SelectAction(Ref<AIAction> action) {
  if (!action) return Log::error("AnimalAI(" + animal.object->name + ") - SelectAction given a null AIAction");
  // Unlike a decision, this declares no intent and does not ask whether the creature's state
  // allows a new action.
  SetCurrentAction(action);
  action->InvokeAction(Ref<GrownAnimal>(&animal), Finisher());
}

// Refers to the creature weakly: a thing may call this long after the creature is gone.
AnimalAI::Ending AnimalAI::Finisher() {
  return [creature = Ref<GrownAnimal>(&animal)](bool success) {
    if (creature) creature->animalAI->FinishActionSequence(success);
  };
}

void AnimalAI::FinishActionSequence(bool success) {
  TraceCreature(animal, std::string(" Finish Action Sequence (success: ") + TraceWord(success) + ").");
  // The action and the item are cleared before the event, so that listeners find the creature free
  // and can give it something new. `success` goes only into the trace.
  SetCurrentAction({});
  animal.interactingItem = nullptr;
  ActionEndEvent();
}

// ---- Walking

void AnimalAI::Walk() {
  if (updateMovementAnimation) AnimateWalk();
  Nudge();
  // A walk that serves an action has its own tests for arrival. The remaining distance below ends
  // only walks without one, and if no callback waits for such a walk, the next decision follows
  // directly.
  if (_currentAction) return FollowAction();
  if (navigation_agent->remaining() > navigation_agent->stoppingDistance) return;
  if (movementCallback) return Arrive(" Movement Callback (Remaining Distance)");
  DecideNewAction();
}

void AnimalAI::AnimateWalk() {
  if (!animal.movementController) return;
  const auto& agent = *navigation_agent;
  const auto wanted = glm::length(agent.desiredVelocity()), present = glm::length(agent.velocity());
  // Movement to the left is passed as a negative speed, so 3 to the left becomes -3. The wanted
  // speed takes its sign from the next corner of the path and the present one from the real
  // velocity, so they can differ while the creature turns round.
  animal.movementController->UpdateMovementAnimation(agent.steeringTarget().x < animal.transform->position().x ? -wanted : wanted,
                                                     agent.velocity().x < 0 ? -present : present);
}

// Moves a walking creature a little towards the viewer, so that it passes in front of creatures that stand.
void AnimalAI::Nudge() {
  movementNudgeTimer -= Time::delta();
  if (movementNudgeTimer >= 0) return;
  // The timer is set anew rather than topped up, so a long frame gives one nudge and not several.
  // Ten seconds of walking add up to about 0.1.
  movementNudgeTimer = 1;
  animal.transform->setPosition(animal.transform->position() + glm::vec3(0, 0, -0.01f));
}

// Calls a copy, since `movementCallback` usually clears itself while it runs.
void AnimalAI::Arrive(const char* how) {
  TraceCreature(animal, how);
  const auto callback = movementCallback;
  if (callback) callback(true);
}

void AnimalAI::FollowAction() {
  constexpr float kPassed = 1, kLooksAhead = 7.5f, kCloseEnough = 1.5f;
  const auto& agent = *navigation_agent;
  const Ref<GrownAnimal> self(&animal);
  const auto place = [&] { return animal.transform->position(); };
  const auto goal = agent.destination();

  // The goal counts as passed when little of the path is left and the creature is farther from its
  // starting point than the goal is. On a straight way from 0 to 10, standing at 10.4 counts,
  // while 9.8 does not.
  const bool hasPassed =
      agent.remaining() < kPassed && glm::distance(place(), initialMovementPostition) > glm::distance(goal, initialMovementPostition);
  if (hasPassed) {
    // The first pass only sets the flag and measures anew from here, which gives the agent a
    // chance to settle; a second one counts as arrival.
    if (movementOvershootFlag) Arrive(" Movement Callback (Overshot)");
    movementOvershootFlag = true;
    initialMovementPostition = place();
  }
  // An arrival just above may have ended the walk or the action, so both are tested again before
  // the action is used.
  if (animal.bodyState() == Body::Moving && _currentAction) {
    // Close to the goal the place is checked once more, and if it has been taken meanwhile, the
    // creature breaks off before it gets there. A creature that already has an item skips this.
    if (agent.remaining() < kLooksAhead && !animal.interactingItem && !_currentAction->CheckAvailability(self, true))
      return animal.GetInterrupted(false, {});
    if (staticTarget) {
      // Height is left out, since only the place on the floor matters for arrival.
      const auto left = glm::abs(place() - goal);
      if (left.x < agent.stoppingDistance && left.z < agent.stoppingDistance) Arrive(" Movement Callback (Static Within Stopping Distance)");
    } else {
      const auto target = _currentAction->GetPathingPosition(self);
      // A goal that moves needs a new path when it no longer matches the agent's destination.
      // Taking one also draws a new speed and restarts the test for passing the goal.
      if (target != goal) SetDestination(target, true, false, kAnySpeed);
      if (agent.remaining() < kCloseEnough) Arrive(" Movement Callback (Nonstatic Distance Remaining)");
    }
  }
  if (navigation_agent->pathStatus() != NavPathStatus::Complete) ReturnToMesh();
}

void AnimalAI::ReturnToMesh() {
  constexpr float kBeside = 0.25f, kNear = 5;
  const auto place = animal.transform->position();
  // Within 0.25 of the mesh nothing is done. Farther off the creature jumps to the nearest point
  // within 5, and if there is none it stays where it is.
  if (NavMesh::sample(place, kBeside)) return;
  if (const auto near = NavMesh::sample(place, kNear)) navigation_agent->warp(near->point);
}

void AnimalAI::PutOnFloor(float depth) {
  const auto place = animal.transform->position();
  animal.transform->setPosition({place.x, HouseFloor::GetFloorYFromZStatic(depth), depth});
}

bool AnimalAI::FindPath(glm::vec3 destination, NavPath& path) {
  for (int attempt = 0; attempt < 2; ++attempt) {
    // A start away from the floor can spoil the path, so the second attempt begins with the
    // creature put on the floor at its own depth. An exception counts as a failed attempt.
    if (attempt > 0) PutOnFloor(animal.transform->position().z);
    try {
      if (navigation_agent->calcPath(destination, path)) return true;
    } catch (const std::exception& error) {
      Log::warning(std::string("Attempt to calculate path threw an exception. \n Exception message: ") + error.what() +
                   " \n Stack Trace: " + animal.describePlace("SetDestination"));
    }
  }
  return false;
}

bool AnimalAI::SetDestination(glm::vec3 destination, bool animate, bool staticPosition, float speed) {
  if (!navigation_agent) return false;
  staticTarget = staticPosition;
  updateMovementAnimation = animate;
  navigation_agent->setEnabled(true);
  // The floor found by the ray replaces the destination, so a caller's height matters only where
  // the ray hits nothing.
  const auto floor =
      Physics3D::ray({destination.x, kAboveHouse, destination.z}, {0, -1, 0}, Physics3D::kUnlimited, Layers::mask({"Background"}), Triggers::Skip);
  if (floor) destination = floor->point;
  // On failure the settings for a moving goal and for animation have already changed, while speed
  // and the data for passing the goal stay as they were.
  if (!TakePath(destination)) return false;
  movementOvershootFlag = false;
  initialMovementPostition = animal.transform->position();
  movementNudgeTimer = 1;
  // Has to follow `TakePath`, because a random speed depends on the length of the new path.
  ChangeMovementSpeed(speed);
  return true;
}

bool AnimalAI::TakePath(glm::vec3 destination) {
  NavPath path;
  if (!FindPath(destination, path)) {
    if (_currentAction) Log::warning(animal.object->name + " - " + _currentAction->object->name + " target:" + Text(destination) + " - PathInvalid");
    return false;
  }
  // A path that ends short of the goal is refused, or the creature would stop halfway and never
  // arrive.
  if (path.status == NavPathStatus::Partial) {
    Log::error(animal.object->name + " - PathPartial");
    return false;
  }
  if (navigation_agent->setPath(path)) return true;
  // If the agent refuses the path, the creature is moved half a unit towards the viewer, onto the
  // floor there, and the same path is offered once more.
  PutOnFloor(animal.transform->position().z - 0.5f);
  return navigation_agent->setPath(path);
}

void AnimalAI::ChangeMovementSpeed(float speedOverride) {
  if (speedOverride > 0) {
    // A share of 0.5 gives 3; 0.1 would give 0.6 and is raised to 2; anything above 1 gives 6.
    navigation_agent->speed = std::max(SPEED_LOW, std::min(speedOverride, 1.0f) * SPEED_HIGH);
    return;
  }
  constexpr float kShortWay = 23;
  // Longer ways allow higher speeds. The line below lowers draws between 2.4 and 3.6, so 3.2
  // becomes 2.6, and results between 3 and 3.6 do not occur.
  const float speed = navigation_agent->remaining() < kShortWay ? Random::range(2.0f, 4.0f) : Random::range(2.0f, 5.1f);
  // At speeds between walking and running the movement of the legs looks odd.
  navigation_agent->speed = speed > 2.4f && speed < 3.6f ? speed - 0.6f : speed;
}

void AnimalAI::InterruptMovement(bool instant, Callback callback) {
  // Under manual control the action is kept, so that an interrupted walk does not end it.
  if (animal.behaviourState != Behaviour::Manual) SetCurrentAction({});
  if (navigation_agent) {
    constexpr float kNear = 5;
    if (navigation_agent->pathStatus() != NavPathStatus::Complete)
      if (const auto near = NavMesh::sample(animal.transform->position(), kNear)) navigation_agent->warp(near->point);
    navigation_agent->resetPath();
  }
  // The callback is taken out before it is called, so it cannot run twice, and a walk that it
  // starts keeps its own callback. The old path is already gone by then.
  if (const auto walk = std::exchange(movementCallback, {})) walk(false);
  if (animal.movementController) return animal.movementController->End(instant, std::move(callback));
  if (callback) callback();
}

}  // namespace nibbets
