#pragma once

#include "framework/Prelude.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/creatures/talking/EmoticonItem.h"

namespace nibbets {

class Animal;
class BabyFoodMachine;
class GrownAnimal;
class NurseryBed;

// The creatures of the house, one object for each, of its present age: where they come from, what looks after the small
// ones, and which of them the player carries.
class HouseCreatures {
 public:
  static constexpr const char* FirstAnimalKey = "cat";
  static constexpr const char* FIRST_TIME_PLAYING_STRING = "FirstTimePlaying";

  using AnimalStage = AnimalStages::AnimalStage;
  static inline Single<HouseCreatures> Instance;
  static inline StaticEvent<std::string, AnimalStage> OnLoadAnimal;   // the house is set up: whoever places it, do so now
  static inline StaticEvent<std::string, AnimalStage> OnSpawnAnimal;  // it has its place
  static inline Static<int> priority{50};                             // of the next creature that walks; nobody yields to a younger one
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

  // ---- Those that the player carries, and of what kinds they are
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
