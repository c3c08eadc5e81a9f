#pragma once

#include "framework/Prelude.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/creatures/talking/EmoticonItem.h"

namespace nibbets {

class Animal;
class BabyFoodMachine;
class GrownAnimal;
class NurseryBed;

// Creates and keeps the creatures of the house. Each has one object, which is replaced when the creature grows up. Also knows
// the furniture for babies, and which creatures the player carries.
class HouseCreatures {
 public:
  static constexpr const char* FirstAnimalKey = "cat";
  static constexpr const char* FIRST_TIME_PLAYING_STRING = "FirstTimePlaying";

  using AnimalStage = AnimalStages::AnimalStage;
  static inline Single<HouseCreatures> Instance;
  // Raised for each creature while the house is set up. The handler for that stage of life creates the creature's object.
  static inline StaticEvent<std::string, AnimalStage> OnLoadAnimal;
  static inline StaticEvent<std::string, AnimalStage> OnSpawnAnimal;  // the creature's object has been created and placed
  static inline Static<int> priority{50};  // for the next creature's `NavAgent`: creatures yield to those that were spawned before them
  static inline Static<glm::vec3> defaultAnimalSpawnPos;

  Ref<SceneObject> eggTemplate, babyTemplate, kidTemplate, adultTemplate;
  EmoticonItem sleepEmoticon, hungerEmoticonKid, hungerEmoticonAdult;

  std::map<std::string, Ref<SceneObject>> animalList;
  Ref<NurseryBed> nurseryBed;
  Ref<BabyFoodMachine> babyFoodMachine;
  bool IsMilkMachineUnlocked() const;

  static bool IsFirstTimePlaying();  // until the first egg has hatched
  Ref<SceneObject> GetAnimalObject(const std::string& animalKey) const;
  void ChangeAnimalObject(const std::string& animalKey, Ref<SceneObject> animalObject, bool destroyExisting);
  Ref<Animal> SpawnEgg(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnBaby(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnKid(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnAdult(const std::string& animalKey, glm::vec3 pos);
  Ref<Animal> SpawnAnimal(const std::string& name, AnimalStage stage, glm::vec3 pos);

  // ---- The creatures that the player carries, and their kinds
  std::vector<Ref<GrownAnimal>> draggedAnimals;
  bool isNibbetBeingDragged = false;
  bool isKidBeingDragged = false;
  bool isAdultBeingDragged = false;
  bool isAnimalBeingDragged = false;
  bool isBirdBeingDragged = false;
  void TrackAnimalDrag(Ref<GrownAnimal> animal);
  bool DraggedAnimalsWantToSleep() const;

  static void describe(Type<HouseCreatures>& type);

 protected:
  HouseCreatures() = default;
  virtual ~HouseCreatures() = default;
  void LoadAnimals();
  void OnLoadAnimalHouse(const std::string& animalKey, AnimalStage stage);

 private:
  Ref<Animal> Place(Ref<SceneObject> animalTemplate, const std::string& animalKey, const char* suffix, glm::vec3 pos);
  void PlaceSaved(const std::string& animalKey, AnimalStage stage);
  glm::vec3 FreeStartingPlace() const;
};

}  // namespace nibbets
