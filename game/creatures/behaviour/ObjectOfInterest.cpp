/*
 * Carries a creature's use of a thing from the wish to the end of the stay. `DeclareIntent`
 * announces the creature to the thing, `InvokeAction` stores the caller's ending and sends the
 * creature walking if needed, and `HandOver` checks the place again and invokes the bound action.
 * The thing reports back through `EndHandler` to `EndAction`, which settles the needs, frees the
 * creature and calls the stored ending. Stories enter by their own method but leave by the same
 * way, and locking shuts a use off until it is unlocked.
 */
#include "game/creatures/behaviour/ObjectOfInterest.h"

#include <algorithm>
#include <cmath>

#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/CreatureTrace.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;
using Body = GrownAnimal::ANIMAL_BODY_STATE;

void ObjectOfInterest::onCreated() {
  if (!interestObject) interestObject = object->get<ItemBase>();
}

int ObjectOfInterest::CalculateUtility(Ref<GrownAnimal> animal) {
  int utility = baseScore;
  // A gain counts only as far as the need has room for it: at level 80 a change of 50 adds 20. A
  // negative change counts in full, even at level 100.
  for (auto& change : parameterChanges) utility += std::min(100 - animal->GetNeedValue(change.need), change.value);
  const float distance = glm::distance(transform->position(), animal->transform->position());
  // `floor` rounds towards the lower score: with a weight of -1, a distance of 10.5 costs 11
  // points.
  return utility + static_cast<int>(std::floor(distance * weight_distance));
}

bool ObjectOfInterest::IsInActiveArea() const {
  const auto& house = HouseAreas::Instance;
  if (!house || !house->activeAreaConfinerController) return true;  // in scenes without a house every place counts as reachable
  const auto area = house->activeAreaConfinerController->Bounds();
  const auto place = interestObject->transform->position();
  if (place.x < area.lower.x || place.x > area.upper.x || place.y < area.lower.y || place.y > area.upper.y) return false;
  // A story shows the room that it opens while creatures cannot walk there yet.
  const auto room = house->GetRoomDataOfItem(interestObject);
  // A thing that belongs to no room is judged by the area alone.
  return !room || room->isActive;
}

bool ObjectOfInterest::CheckAvailability(Ref<GrownAnimal> animal, bool checkIntent) {
  // The order matters: `interestObject` is tested before the calls that use it, including
  // `IsInActiveArea`.
  return !manualDisable && interestObject && interestObject->CheckAvailability(animal, InteractionName(), checkIntent) && IsInActiveArea();
}

glm::vec3 ObjectOfInterest::GetPathingPosition(Ref<GrownAnimal> animal) {
  const auto [x, z] = interestObject->GetSlotPositionOffset(animal, InteractionName());
  const auto place = transform->position() + pathingOffset + glm::vec3(x, 0, z);
  // The floor's height depends on z, so it is looked up after both offsets have been added.
  return {place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z};
}

void ObjectOfInterest::DeclareIntent(Ref<GrownAnimal> animal) {
  const bool isAvailable = CheckAvailability(animal, true);
  TraceCreature(*animal,
                " Declaring Intent to " + (interestObject ? interestObject->itemTag : "") + " (availability: " + TraceWord(isAvailable) + ").");
  if (isAvailable) interestObject->DeclareIntent(animal, InteractionName());
}

void ObjectOfInterest::InvokeAction(Ref<GrownAnimal> animal, Ending callback) {
  // Stored before the ways part, since a refused hand-over also ends in `EndAction`, which looks
  // for it here. A new ending for the same creature replaces the former one without calling it.
  endCallbackDictionary[animal] = std::move(callback);
  const auto& tag = interestObject->itemTag;
  // A creature in the player's hand skips the walk, even if `moveToObjectOnStart` is set.
  if (canDropIn && animal->bodyState() == Body::Dragging) {
    TraceCreature(*animal, " Dragged to Start Action With " + tag + ".");
    return HandOver(animal, true);
  }
  if (!moveToObjectOnStart) {
    TraceCreature(*animal, " In Place To Start Action With " + tag + ".");
    return HandOver(animal, true);
  }
  TraceCreature(*animal, " Pathing To Start Action With " + tag + ".");
  // The walk takes time in which the thing or the creature may disappear, so the callback holds
  // references that it can test.
  const Ref<ObjectOfInterest> self(this);
  animal->WalkTo(
      GetPathingPosition(animal),
      [self, animal](bool arrived) {
        if (self && animal)
          self->HandOver(animal, arrived);
        else if (animal)
          animal->animalAI->FinishActionSequence(false);  // the thing was destroyed while the creature walked
      },
      true, true, -1);
}

void ObjectOfInterest::HandOver(Ref<GrownAnimal> animal, bool arrived) {
  TraceCreature(*animal, " Phase 2 with " + interestObject->itemTag + " (success: " + TraceWord(arrived) + ").");
  // Much can change during the walk, so the thing and the area are asked again. A refusal goes
  // through `EndAction`, so that the intent is withdrawn and the caller hears of the failure.
  if (!arrived || !interestObject->CheckAvailability(animal, InteractionName(), false) || !IsInActiveArea()) return EndAction(animal, false);
  TraceCreature(*animal, " Available With " + interestObject->itemTag + ", Removing Intent.");
  interestObject->RemoveIntent(animal);
  action.invoke(animal, EndHandler());
}

Slot::Completed ObjectOfInterest::EndHandler() {
  // If this object is gone when the stay ends, the report is dropped.
  return [self = Ref<ObjectOfInterest>(this)](Ref<GrownAnimal> animal, bool success) {
    if (self) self->EndAction(animal, success);
  };
}

void ObjectOfInterest::StartStorytimeObjectInteraction(Ref<GrownAnimal> animal, Ending callback) {
  // Kept in the same map as ordinary endings, so `EndAction` needs no special case for stories.
  // The story's callback runs before the event is raised.
  endCallbackDictionary[animal] = [animal, callback = std::move(callback)](bool success) {
    if (callback) callback(success);
    if (animal) animal->animalAI->ActionEndEvent();  // `GrownAnimal::GetInterrupted` waits for this event
  };
  storytimeAction.invoke(animal, EndHandler());
}

// Catches exceptions, so that the creature is free of the thing in any case.
void ObjectOfInterest::EndAction(Ref<GrownAnimal> animal, bool success) {
  if (!animal) return;
  try {
    // Needs change at the end of a successful stay; a stay that fails brings neither gain nor
    // cost.
    if (success)
      for (auto& change : parameterChanges) animal->ChangeNeedValue(change.need, change.value);
    TraceCreature(*animal, " End With " + interestObject->itemTag + " (success: " + TraceWord(success) + "), Removing Intent.");
    interestObject->RemoveIntent(animal);
    // If the creature is already busy with another thing, its present action and item must stay
    // untouched. The ending below is still called.
    if (animal->interactingItem && animal->interactingItem != interestObject)
      Log::warning("OoI Action ended when current item was different from the ended one. Current: " + animal->interactingItem->object->name +
                   ", ended: " + interestObject->object->name);
    else
      SetFree(animal);
    // Taken out of the map before the call, so that an ending which starts this use anew can store
    // its successor without losing it.
    const auto entry = endCallbackDictionary.extract(animal);
    if (entry && entry.mapped()) entry.mapped()(success);
  } catch (const std::exception& error) {
    Log::error(std::string("Caught Exception: ") + error.what() + " \nStack trace: " + describePlace("EndAction"));
    if (animal)
      SetFree(animal);
    else
      Log::info("OoI exception. The animal is null.");
  }
}

void ObjectOfInterest::SetFree(Ref<GrownAnimal> animal) {
  // In the Manual state the current action is left in place and just the link to the thing is cut.
  if (animal->behaviourState != Behaviour::Manual) animal->animalAI->SetCurrentAction({});
  animal->interactingItem = nullptr;
}

// A thing that is still in its box was never active and has no `interestObject` yet; no creature can be using it.
void ObjectOfInterest::LockAction(std::function<void()> callback) {
  // Set before the interruption, so that a creature looking for its next action meanwhile is
  // refused by `CheckAvailability`.
  manualDisable = true;
  if (interestObject) return interestObject->InterruptAll(false, InteractionName(), std::move(callback));
  if (callback) callback();
}

void ObjectOfInterest::UnlockAction(std::function<void()> callback) {
  // The lock is a flag, not a count: one unlock lifts it, however often it was locked.
  manualDisable = false;
  if (callback) callback();
}

// If the thing is a machine, `QPMManager` puts its runner back after the story.
void ObjectOfInterest::LockAllOf(const SceneObject& thing) {
  // Has to come before the locking below, because ending a stay clears `interactingItem`, by which
  // the creature is matched to the thing.
  for (const auto& animal : findAll<GrownAnimal>())
    if (animal->interactingItem && animal->interactingItem->object == &thing && QPMManager::Instance)
      QPMManager::Instance->TryLockAnimal(animal->animalKey);
  for (auto& use : thing.getAllInChildren<ObjectOfInterest>(Inactive::Include)) use->LockAction({});
}

void ObjectOfInterest::UnlockAllOf(const SceneObject& thing) {
  // Inactive children are included as in `LockAllOf`; otherwise a use that was hidden since then
  // would stay locked.
  for (auto& use : thing.getAllInChildren<ObjectOfInterest>(Inactive::Include)) use->UnlockAction({});
}

void ObjectOfInterest::describe(Type<ObjectOfInterest>& type) {
  using O = ObjectOfInterest;
  // `manualDisable` is not registered, as it is a state that `LockAction` and `UnlockAction` set
  // during play.
  type.base<AIAction>().field("baseScore", &O::baseScore).field("weight_distance", &O::weight_distance).field("interestObject", &O::interestObject);
  type.field("objectType", &O::objectType).field("action", &O::action).field("storytimeAction", &O::storytimeAction);
  type.field("canDropIn", &O::canDropIn).field("moveToObjectOnStart", &O::moveToObjectOnStart).field("pathingOffset", &O::pathingOffset);
}

}  // namespace nibbets
