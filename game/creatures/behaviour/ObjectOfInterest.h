#pragma once

#include <map>

#include "engine/types/BoundEvent.h"
#include "game/creatures/behaviour/AIAction.h"
#include "game/house/places/Slot.h"

namespace nibbets {

class ItemBase;

enum class OOI_TYPE { GENERIC = 0, SLEEP = 1, FOOD = 2 };

// One thing that a creature can do with a thing of the house, such as sleeping in the bed. It brings the creature there,
// makes sure that there is still a place, and hands it over to the thing.
//
// Content binds `action` to a method of the thing: (Ref<GrownAnimal>, Slot::Completed). The method's name is also how the
// thing tells its uses apart. It reports the end of the stay exactly once.
class ObjectOfInterest : public AIAction {
 public:
  using Activation = BoundEvent<Ref<GrownAnimal>, Slot::Completed>;

  int baseScore = 0;
  float weight_distance = -1;    // added to the score for each unit between the creature and the thing
  Ref<ItemBase> interestObject;  // if content names none, the thing on the same object
  OOI_TYPE objectType = OOI_TYPE::GENERIC;
  Activation action;
  Activation storytimeAction;  // what a story does with the thing
  bool canDropIn = true;       // the player may drop a creature here
  bool moveToObjectOnStart = false;
  glm::vec3 pathingOffset{0};  // from this object to where the creature walks; y does not count
  bool manualDisable = false;  // set by `LockAction`

  OOI_TYPE GetObjectType() const { return objectType; }
  std::string InteractionName() const { return action.rows.empty() ? "" : action.rows.front().method; }

  int CalculateUtility(Ref<GrownAnimal> animal) override;
  bool CheckAvailability(Ref<GrownAnimal> animal, bool checkIntent) override;
  glm::vec3 GetPathingPosition(Ref<GrownAnimal> animal) override;
  void DeclareIntent(Ref<GrownAnimal> animal) override;
  void InvokeAction(Ref<GrownAnimal> animal, Ending callback) override;
  void EndAction(Ref<GrownAnimal> animal, bool success) override;
  // Starts at once and does not check for a free place: the story has to provide one.
  void StartStorytimeObjectInteraction(Ref<GrownAnimal> animal, Ending callback);

  void LockAction(std::function<void()> callback);  // also interrupts the creatures that use the thing
  void UnlockAction(std::function<void()> callback);
  static void LockAllOf(const SceneObject& thing);  // including its children
  static void UnlockAllOf(const SceneObject& thing);

  void onCreated() override;
  static void describe(Type<ObjectOfInterest>& type);

 private:
  bool IsInActiveArea() const;
  void HandOver(Ref<GrownAnimal> animal, bool arrived);
  void SetFree(Ref<GrownAnimal> animal);
  Slot::Completed EndHandler();

  std::map<Ref<GrownAnimal>, Ending> endCallbackDictionary;
};

}  // namespace nibbets
