#pragma once

#include "engine/scene/Single.h"
#include "game/creatures/growing/AnimalStage.h"
#include "game/furniture/machines/iQPM.h"

namespace nibbets {

class Animal;

// Remembers which creature runs in which machine, also over restarts. When the creature is back in the house, it goes on
// running, or what it has made meanwhile is handed out. A story may borrow a creature: its machine then waits for it.
class QPMManager : public Component {
 public:
  static constexpr const char* SAVEDATA_KEY = "QPMManagerData";
  static inline Single<QPMManager> Instance;

  std::map<std::string, Ref<iQPM>> machineDictionary;
  std::map<std::string, std::string> recordedInteractions;  // by creature: its machine
  std::vector<std::string> lockedAnimalKeys;                // borrowed by a story, maybe twice

  void RegisterQPM(Ref<iQPM> machine);
  void RecordEntry(Ref<iQPM> machine, Ref<Animal> animal);
  // The run is over: its timer goes too.
  void ReleaseEntry(const std::string& animalKey);
  // The machine could not take the creature back. Whoever runs there now keeps the timer.
  void ForgetEntry(const std::string& animalKey);
  void TryLockAnimal(const std::string& animalKey);
  void OnSpawnAnimalCallback(const std::string& animalKey, AnimalStages::AnimalStage stage);
  void HandleSTFinish(const std::string& stKey);

  void onCreated() override;
  static void describe(Type<QPMManager>& type);

 private:
  Ref<iQPM> MachineOf(const std::string& animalKey) const;  // none when it runs nowhere
  bool IsLocked(const std::string& animalKey) const;
  void ReadSavedData(const std::string& data);
  void WriteSavedData() const;
  void HandleRecontinuation(const std::string& animalKey);
};

}  // namespace nibbets
