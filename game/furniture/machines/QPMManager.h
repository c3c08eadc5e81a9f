#pragma once

#include "engine/scene/Single.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/furniture/machines/iQPM.h"

namespace nibbets {

class Animal;

// Saves which creature runs in which machine. When the creature is back in the house after a restart, it goes on running, or
// the machine hands out what was made meanwhile. A story may borrow a creature: its machine then waits for it.
class QPMManager : public Component {
 public:
  static constexpr const char* SAVEDATA_KEY = "QPMManagerData";
  static inline Single<QPMManager> Instance;

  std::map<std::string, Ref<iQPM>> machineDictionary;
  std::map<std::string, std::string> recordedInteractions;  // keys of creatures, and of their machines
  std::vector<std::string> lockedAnimalKeys;                // creatures that a story has borrowed; the same key may be in it twice

  void RegisterQPM(Ref<iQPM> machine);
  void RecordEntry(Ref<iQPM> machine, Ref<Animal> animal);
  // Call this when the run is over. It also deletes the timer of the machine.
  void ReleaseEntry(const std::string& animalKey);
  // For a creature that its machine could not take back. Keeps the timer, which belongs to the creature that runs there now.
  void ForgetEntry(const std::string& animalKey);
  void TryLockAnimal(const std::string& animalKey);
  void OnSpawnAnimalCallback(const std::string& animalKey, AnimalStages::AnimalStage stage);
  void HandleSTFinish(const std::string& stKey);

  void onCreated() override;
  static void describe(Type<QPMManager>& type);

 private:
  Ref<iQPM> MachineOf(const std::string& animalKey) const;  // null if the creature runs nowhere
  bool IsLocked(const std::string& animalKey) const;
  void ReadSavedData(const std::string& data);
  void WriteSavedData() const;
  void HandleRecontinuation(const std::string& animalKey);
};

}  // namespace nibbets
