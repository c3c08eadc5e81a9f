/*
 * Keeps a saved table of which creature runs in which machine, and puts creatures back to work, or
 * lets the machine pay out, when they turn up in the house again. Loading fills the table,
 * machines add themselves under their keys, and the spawn of a creature that has a record leads to
 * a choice made by the state of the machine's timer. Stories share this path: a locked creature
 * keeps its record while it is away, and the end of the story sends it through the same choice.
 */
#include "game/furniture/machines/QPMManager.h"

#include "framework/Lists.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/Animal.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseCreatures.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/TraceLogging.h"

namespace nibbets {
namespace {

void Trace(const std::string& message) { TraceLogging::Log(TraceLogging::LogPrio::HIGH, typeid(QPMManager), message); }

}  // namespace

// `QPMManager` must be created before the machines, which register here, and before the house spawns its creatures.
void QPMManager::describe(Type<QPMManager>& type) { type.order(Hook::Created, -80); }

void QPMManager::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  HouseCreatures::OnSpawnAnimal.add(this, &QPMManager::OnSpawnAnimalCallback);
  StoryTimeManager::OnStoryTimeFinished.add(this, &QPMManager::HandleSTFinish);
  try {
    // If `GetString` throws, nothing is restored, and the manager goes on with an empty table.
    ReadSavedData(SavedData::GetString(SAVEDATA_KEY));
  } catch (const std::exception&) {
    Log::warning("SavedData was not initialized before QPMManager attempt to load.");
  }
}

// ---- Records

void QPMManager::ReadSavedData(const std::string& data) {
  if (data.empty()) return;
  // The text "a|m;b|n" gives two records: a runs in m, and b in n. Keys must therefore contain
  // neither separator, or the entry no longer splits into two fields and is skipped.
  for (auto& entry : Split(data, ';')) {
    const auto fields = Split(entry, '|');
    if (fields.size() != 2) {
      Log::error("QPMM - wrong number of arguments in a saveddata entry");
      continue;
    }
    if (!recordedInteractions.emplace(fields[0], fields[1]).second)
      Log::warning("QPMM - " + fields[0] + " is saved in two machines; it stays in the first");
  }
}

void QPMManager::WriteSavedData() const {
  std::vector<std::string> entries;
  for (auto& [animal, machine] : recordedInteractions) entries.push_back(animal + "|" + machine);
  SavedData::SetString(SAVEDATA_KEY, Join(entries, ";"));
}

// A second machine with the same key replaces the first, so records then lead to the one that
// registered last.
void QPMManager::RegisterQPM(Ref<iQPM> machine) { machineDictionary[machine->MachineKey()] = machine; }

// Also null if there is a record, but its machine has not registered here.
Ref<iQPM> QPMManager::MachineOf(const std::string& animalKey) const {
  const auto record = recordedInteractions.find(animalKey);
  if (record == recordedInteractions.end()) return {};
  const auto machine = machineDictionary.find(record->second);
  return machine == machineDictionary.end() ? Ref<iQPM>() : machine->second;
}

bool QPMManager::IsLocked(const std::string& animalKey) const { return Contains(lockedAnimalKeys, animalKey); }

void QPMManager::RecordEntry(Ref<iQPM> machine, Ref<Animal> animal) {
  const auto& animalKey = animal->animalKey;
  const auto& machineKey = machine->MachineKey();
  Trace(animalKey + " Recording Entry To " + machineKey);
  // Two creatures in one machine only cause a warning; the new record is written all the same. A
  // creature itself has one record at most, as the assignment replaces its former machine.
  for (auto& [other, taken] : recordedInteractions)
    if (taken == machineKey && other != animalKey)
      Log::warning("QPMM - Attempting to record a " + animalKey + " entry with a machine(" + machineKey +
                   ") that is already part of another entry with " + other + ".");
  recordedInteractions[animalKey] = machineKey;
  WriteSavedData();
}

void QPMManager::ReleaseEntry(const std::string& animalKey) {
  const auto record = recordedInteractions.find(animalKey);
  // A creature that a story has borrowed keeps its record and timer, as `HandleSTFinish` needs the
  // record to bring it back.
  if (IsLocked(animalKey)) return;
  if (record != recordedInteractions.end()) {
    Trace(animalKey + " Releasing Entry With " + record->second);
    // The machine is found through the record, so this must come before the record is erased.
    const auto machine = MachineOf(animalKey);
    if (const auto timer = machine ? TimerManager::Instance->GetTimer(machine->TimerKey()) : nullptr) DeleteTimer(*timer);
    recordedInteractions.erase(record);
  }
  WriteSavedData();
}

void QPMManager::ForgetEntry(const std::string& animalKey) {
  if (recordedInteractions.erase(animalKey)) WriteSavedData();
}

// ---- Continuing after a restart or a story

void QPMManager::OnSpawnAnimalCallback(const std::string& animalKey, AnimalManager::AnimalStage) {
  if (recordedInteractions.contains(animalKey)) HandleRecontinuation(animalKey);
}

// Both callers make sure that there is a record. Without one, the `[]` in the warning would insert
// an empty record.
void QPMManager::HandleRecontinuation(const std::string& animalKey) {
  const auto machine = MachineOf(animalKey);
  if (!machine) return Log::warning("QPMM - " + animalKey + " ran in a machine that is not in this house: " + recordedInteractions[animalKey]);
  const auto machineKey = machine->MachineKey();
  // `QPMMachine::Suits` turns every creature down while the machine is inactive, so it has to be
  // switched on before the runner returns.
  machine->SetMachineActive(true);
  Log::info("QPMM - Attempting to restore " + animalKey + " into " + machineKey);
  const auto timer = TimerManager::Instance->GetTimer(machine->TimerKey());
  // Without a timer, the machine had stopped its round, because a story had borrowed the runner when the game ended.
  if (!timer) return machine->SetAnimalIntoMachine(animalKey);
  timer->StartTimer();
  timer->IsDone();  // `IsDone` changes the state of a timer whose time is over
  // With 60 of 600 seconds left, the creature runs on for the rest. If the time ran out meanwhile,
  // the machine pays and the creature stays out of it.
  if (timer->State() == Timer::TimerState::RUNNING) {
    Trace(animalKey + " Restoring To " + machineKey);
    machine->SetAnimalIntoMachine(animalKey);
  } else if (timer->State() == Timer::TimerState::COMPLETED) {
    Trace(animalKey + " Giving Reward From " + machineKey);
    machine->GiveOfflineCompletedReward(animalKey);
  } else {
    Trace(animalKey + " Default Timer State With " + machineKey);
  }
}

// ---- Stories

void QPMManager::TryLockAnimal(const std::string& animalKey) {
  if (!recordedInteractions.contains(animalKey) || IsLocked(animalKey)) return;  // locked twice, the creature would be paid twice
  lockedAnimalKeys.push_back(animalKey);
  // An inactive machine suits no other creature, so the place is kept for the borrowed one.
  if (const auto machine = MachineOf(animalKey)) machine->SetMachineActive(false);
}

void QPMManager::HandleSTFinish(const std::string&) {
  for (auto& [key, machine] : machineDictionary)
    if (machine) machine->SetMachineActive(true);
  while (!lockedAnimalKeys.empty()) {
    // This is a copy, because `pop_back` destroys the string in the list. The key must leave the
    // list before the creature is handled: a payout calls `ReleaseEntry`, which would keep the
    // record of a creature that is still locked.
    const auto animalKey = lockedAnimalKeys.back();
    lockedAnimalKeys.pop_back();
    // `ForgetEntry` pays no heed to locks, so the record may have gone during the story.
    if (recordedInteractions.contains(animalKey)) HandleRecontinuation(animalKey);
  }
}

}  // namespace nibbets
