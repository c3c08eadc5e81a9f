/*
 * Offers one shared manager that answers questions about creatures and announces changes through
 * static events, to which others can listen without holding the manager. `onCreated` claims
 * `Instance` and `onDestroyed` releases it.
 */
#pragma once

#include "game/creatures/AnimalManagerData.h"

namespace nibbets {

// Knows which creatures the player has, and how far each has grown.
class AnimalManager : public Component {
 public:
  // The numbers are written to the saved data and index the names in `StageName`, so existing ones
  // must not be renumbered.
  enum AnimalStage { Locked = 0, Egg = 1, Baby = 2, Kid = 3, Adult = 4 };
  static inline Single<AnimalManager> Instance;
  static inline StaticEvent<> OnAnimalManagerLoad;
  static inline StaticEvent<std::string> OnUnlockAnimal;
  static inline StaticEvent<std::string, AnimalStage> OnAnimalStateChanged;

  Ref<AnimalManagerData> data;

  void UnlockAnimal(const std::string& animalKey, AnimalStage stage);
  void SetAnimalStage(const std::string& animalKey, AnimalStage stage);
  AnimalStage GetAnimalStage(const std::string& animalKey) const;
  std::vector<std::string> GetAllAnimalsOfStage(AnimalStage stage) const;  // in the order of the table
  int AnimalCountOfStage(AnimalStage stage) const;
  int GetUnlockedAnimalCount() const { return static_cast<int>(unlockedAnimals.size()); }
  bool IsAnimalLocked(const std::string& animalKey) const;
  static const char* StageName(AnimalStage stage);

  void onCreated() override;
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<AnimalManager>& type);

 private:
  void LoadAnimals();
  void Save(const std::string& animalKey, AnimalStage stage);

  // Keys without duplicates, in the order of the table after loading and of unlocking from then
  // on.
  std::vector<std::string> unlockedAnimals;
};

}  // namespace nibbets
