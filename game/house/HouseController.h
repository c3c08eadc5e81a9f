#pragma once

#include <map>

#include "framework/Prelude.h"
#include "game/backbone/ConfinerController.h"
#include "game/house/CurrencyItem.h"

namespace nibbets {

class Animal;
class BabyFoodMachine;
class CollectibleReward;
class GrownAnimal;
class NurseryBed;

// Leads the house: its rooms, its floor and everything that lies on it.
class HouseController : public Component {
 public:
  static constexpr float Y_POS_MULTIPLIER_VALUE = 0.36397022f;  // the floor rises towards the back
  static inline Single<HouseController> Instance;

  Ref<ConfinerController> houseTotalConfiner;             // around all rooms
  Ref<ActiveAreaConfinerController> houseActiveConfiner;  // around those that are open

  // What kinds of creature the player is dragging.
  bool isNibbetBeingDragged = false;
  bool isKidBeingDragged = false;
  bool isAdultBeingDragged = false;
  bool isAnimalBeingDragged = false;
  bool isBirdBeingDragged = false;

  // ---- Creatures (HouseCreatures.cpp)
  static constexpr const char* FirstAnimalKey = "cat";
  Ref<SceneObject> eggTemplate, babyTemplate, kidTemplate, adultTemplate;
  Ref<NurseryBed> nurseryBed;
  Ref<BabyFoodMachine> babyFoodMachine;
  CurrencyItem rewardStarCurrency;
  std::vector<Ref<GrownAnimal>> draggedAnimals;

  Ref<SceneObject> GetAnimalObject(const std::string& animalKey) const;
  // The creature's new object takes the place of the one it had.
  Ref<Animal> SpawnEgg(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnBaby(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnKid(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnAdult(const std::string& animalKey, glm::vec3 pos);
  bool IsMilkMachineUnlocked() const;
  bool CheckHouseAreaAccessibility(Ref<GrownAnimal> animal, glm::vec3 target) const;
  Ref<CollectibleReward> SpawnCollectableReward(glm::vec3 pos, const std::string& currencyName, int amount, bool startInvisible, glm::vec3 dropForce,
                                                bool showHintIfNotPickedUp, const std::string& id, bool expires, bool dropAnimated);

  static float GetFloorYFromZStatic(float zPos) { return zPos * Y_POS_MULTIPLIER_VALUE; }
  float GetFloorYFromZ(float zPos) const { return GetFloorYFromZStatic(zPos); }

  // The camera asks for these when it sees more or less than before.
  void RecalculateActiveArea() {}
  void RecalculateTotalArea() {}

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onStarted() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<HouseController>& type);

 private:
  Ref<Animal> Spawn(Ref<SceneObject> original, const std::string& animalKey, const char* suffix, glm::vec3 pos);
  std::map<std::string, Ref<SceneObject>> animalList;  // by their keys
};

}  // namespace nibbets
