#pragma once

#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/growing/AnimalManagerData.h"
#include "game/creatures/growing/AnimalParameters.h"
#include "game/creatures/growing/AnimalStage.h"

namespace nibbets {

class BabyAnimal;

// Knows which creatures the player has and how far each has grown, and lets them grow up.
class AnimalManager : public Component, public AnimalStages {
 public:
  static constexpr const char* AnimalPrefix = "Unlocked_Animal_";  // before the key: where its stage is saved
  static constexpr const char* AnimalNumberPrefix = "Animal_";     // around the key: where its number is saved
  static constexpr const char* AnimalNumberSuffix = "_Unlocked";
  static constexpr const char* GrowthCyclePrefix = "Growth_Cycle_";  // before the key: how often it ate and slept in its stage
  static constexpr int eggRewardDelay = 2;                           // seconds
  static constexpr int hungrySoundLimit = 3;

  static inline Single<AnimalManager> Instance;
  static inline StaticEvent<std::string> OnUnlockAnimal;
  static inline StaticEvent<std::string, AnimalStage> OnAnimalStateChanged;
  static inline StaticEvent<std::string, AnimalStage> OnLoadAnimal;  // for each creature in the saved game
  static inline StaticEvent<> OnAnimalManagerLoad;

  AnimalParameters animalParameters;
  Ref<AnimalManagerData> data;
  Ref<AnimalManagerData> Data() const { return data; }

  void UnlockAnimal(const std::string& animalKey, AnimalStage stage);
  // For stories: brings in a creature that the player has not earned, or changes its stage.
  void FakeUnlockAnimal(const std::string& animalKey, AnimalStage stage);
  void AddAnimalToUnlockedList(const std::string& animalKey);
  void SetAnimalStage(const std::string& animalKey, AnimalStage stage);
  AnimalStage GetAnimalStage(const std::string& animalKey) const;
  // Creatures are numbered from 1 in the order in which the player got them; 0 means that the player does not have it.
  void SetAnimalNumber(const std::string& animalKey, int number);
  int GetAnimalNumber(const std::string& animalKey) const;

  AnimalData::AnimalType GetAnimalType(const std::string& animalKey) const;
  int GetUnlockedAnimalCount() const { return static_cast<int>(unlockedAnimals.size()); }
  const std::vector<std::string>& GetUnlockedAnimals() const { return unlockedAnimals; }  // in the order in which they came
  bool IsAnimalLocked(const std::string& animalKey) const;
  std::vector<std::string> GetAllAnimalsOfStage(AnimalStage stage) const;  // in the order of the table
  int AnimalCountOfStage(AnimalStage stage) const;
  // The skin of the creature's skeleton in its present stage, such as "birds/owl baby"; `GetSkinName` leaves out the folder.
  std::string GetFullSkinName(const std::string& animalKey) const;
  std::string GetSkinName(const std::string& animalKey) const;
  static const char* StageName(AnimalStage stage);

  // Plays nothing while `hungrySoundLimit` babies are crying.
  void TryToPlayHungrySound(Ref<BabyAnimal> baby, std::vector<SoundItem>& sounds);

  // ---- Growing up, in the house only (AnimalGrowth.cpp)
  void GrowAnimal(const std::string& animalKey);
  void SpawnCollectables(glm::vec3 collectablePos, const std::string& animalKey);

  void onCreated() override;
  static void describe(Type<AnimalManager>& type);

 private:
  void LoadAnimals();
  void SaveStage(const std::string& animalKey, AnimalStage stage);
  void Append(const std::string& animalKey);  // gives the creature the next number

  void TrackGrowth(const std::string& animalKey, AnimalStage stage) const;
  void GrowKid(const std::string& animalKey, SceneObject& kid);
  void GrowBaby(const std::string& animalKey, SceneObject& baby);
  void HatchEgg(const std::string& animalKey, SceneObject& egg);
  void DropRewardsAt(const SceneObject& animal, const std::string& animalKey);
  Routine WaitForEggDelay(float time, glm::vec3 collectablePos, std::string animalKey);

  std::vector<std::string> unlockedAnimals;
  std::vector<Ref<SoundObject>> hungrySounds;  // empty entries are sounds that are over
};

}  // namespace nibbets
