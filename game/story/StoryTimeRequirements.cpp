/*
 * Decides whether a story is locked, waiting or open. `EvaluateStoryTime` gets the state from
 * `EvaluateAllRequirements`, which passes each requirement to the check for its type and stops at
 * the first one that is not met. Requirements for any creature are collected and checked after the
 * loop, against the creatures that the named ones have claimed. A waiting time matters only once
 * everything else is met; a timer under the story's key then decides.
 */
#include <algorithm>

#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/Lists.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseCreatures.h"
#include "game/house/things/ItemManager.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/TraceLogging.h"

// Checks whether the requirements of a story are met.
namespace nibbets {
namespace {

constexpr const char* AnyAnimal = "any";

// An unreadable time is logged and counts as 0, so it does not hold the story back.
int WaitingTime(const std::string& value) {
  const auto time = NumberText::tryParse<int>(value);
  if (!time) Log::error("StoryTimeManager - \"" + value + "\" is no time to wait");
  return time.value_or(0);
}

}  // namespace

// Returns true if the story is unlocked or its waiting time is over. In the second case
// `onUnlocked` is not called: `onTimeOut` gets the result as its first argument. Each of the three
// actions may be empty.
bool StoryTimeManager::EvaluateStoryTime(const Requirements& requirements, const std::string& stKey, const Action& onLocked, const Action& onUnlocked,
                                         const TimeOutAction& onTimeOut) {
  int seconds = 0;
  const auto state = EvaluateAllRequirements(requirements, stKey, seconds);
  if (state != StoryTimeState::TimeOut) {
    const bool unlocked = state == StoryTimeState::Unlocked;
    if (auto& action = unlocked ? onUnlocked : onLocked) action();
    return unlocked;
  }
  bool wasCompleted;
  const auto timer = TimerManager::Instance->AddTimer(stKey, std::chrono::seconds(seconds), TimerAddRule::Cancel, wasCompleted);
  timer->StartTimer();
  const auto secondsLeft = timer->GetTimeLeft();
  const bool done = timer->IsDone();
  TraceLogging::Log(TraceLogging::LogPrio::HIGH, typeid(StoryTimeManager),
                    TextTools::format("{0} Evaluation returned with TimeOut (Time Left: {1}, isDone: {2}.", {stKey, secondsLeft, done}));
  if (onTimeOut) onTimeOut(done, static_cast<float>(secondsLeft));
  return done;
}

// `timeOut` is only meaningful if the result is `TimeOut`, since a later requirement may still
// lock the story after it was set. If several waiting times are listed, the last one counts.
StoryTimeState StoryTimeManager::EvaluateAllRequirements(const Requirements& requirements, const std::string& stKey, int& timeOut) const {
  timeOut = 0;
  Keys takenAnimals;
  Requirements notChecked;  // requirements that any creature meets; checked last, since they cannot use the named creatures
  for (auto& requirement : requirements) {
    const auto& value = requirement.value;
    bool met = true;
    switch (requirement.type) {
      case StoryTimeRequirementType::Animal:
        if (GetAnimalKey(value) == AnyAnimal) {
          notChecked.push_back(requirement);
        } else {
          met = EvaluateRequirementAnimalSpecific(stKey, value, GetAnimalKey(value));
          // Keeps the whole value, such as "3cat", because the check for any creature reads the
          // stage from its first character.
          takenAnimals.push_back(value);
        }
        break;
      case StoryTimeRequirementType::StoryTime: met = EvaluateRequirementStorytime(stKey, value); break;
      case StoryTimeRequirementType::TimeOut: timeOut = WaitingTime(value); break;
      case StoryTimeRequirementType::Item: met = EvaluateRequirementItem(value); break;
    }
    if (!met) return StoryTimeState::Locked;
  }
  if (!EvaluateRequirementAnimalAny(stKey, notChecked, takenAnimals)) return StoryTimeState::Locked;
  return timeOut == 0 ? StoryTimeState::Unlocked : StoryTimeState::TimeOut;
}

bool StoryTimeManager::EvaluateRequirementStorytime(const std::string&, const std::string& value) const {
  return Contains(FinishedStoryTimes, value);
}

// The creature has to be at exactly the required stage: one that has outgrown a story cannot play in it.
bool StoryTimeManager::EvaluateRequirementAnimalSpecific(const std::string&, const std::string& requirementValue,
                                                         const std::string& animalKey) const {
  return AnimalManager::Instance->GetAnimalStage(animalKey) == GetAnimalStage(requirementValue);
}

// Each requirement needs one creature more than its stage has already given away. For "3cat",
// "3any", "3any", the first "3any" finds 1 claimed and needs 2 creatures at stage 3; the second
// finds 2 claimed and needs 3.
bool StoryTimeManager::EvaluateRequirementAnimalAny(const std::string&, const Requirements& notCheckedRequirements, Keys& takenAnimals) const {
  for (auto& requirement : notCheckedRequirements) {
    if (requirement.type != StoryTimeRequirementType::Animal || GetAnimalKey(requirement.value) != AnyAnimal) continue;
    const auto stage = GetAnimalStage(requirement.value);
    const auto claimed = std::count_if(takenAnimals.begin(), takenAnimals.end(), [&](auto& taken) { return GetAnimalStage(taken) == stage; });
    if (AvailableAnimals(stage) <= claimed) return false;
    // Without this entry, two equal requirements could both be met by the same creature.
    takenAnimals.push_back(requirement.value);
  }
  return true;
}

// Counts only babies that have a place of their own in the nursery bed: babies in the baskets cannot take part in stories.
int StoryTimeManager::AvailableAnimals(AnimalManager::AnimalStage stage) const {
  if (stage != AnimalManager::Baby) return AnimalManager::Instance->AnimalCountOfStage(stage);
  const auto& house = HouseCreatures::Instance;
  // With 0 available, a requirement for any baby keeps the story locked.
  if (!house || !house->nurseryBed) return 0;
  const auto babies = AnimalManager::Instance->GetAllAnimalsOfStage(stage);
  return static_cast<int>(std::count_if(babies.begin(), babies.end(), [&](auto& baby) { return house->nurseryBed->GetBedSlotByAnimal(baby); }));
}

bool StoryTimeManager::EvaluateRequirementItem(const std::string& requirementValue) const {
  if (!ItemManager::Instance) return false;
  const auto& items = ItemManager::Instance->activeItemDict;
  const auto item = items.find(requirementValue);
  // Being listed is not enough: the thing's object must also be active in the hierarchy.
  return item != items.end() && item->second && item->second->object->isActiveInHierarchy();
}

// The stage is a single digit at the front, so "3cat" gives stage 3. The first character has to be
// a digit, as it is converted unchecked.
AnimalManager::AnimalStage StoryTimeManager::GetAnimalStage(const std::string& value) {
  return value.empty() ? AnimalManager::Locked : static_cast<AnimalManager::AnimalStage>(value[0] - '0');
}

// "3cat" gives "cat". The test for an empty text is needed because `substr(1)` would throw on it.
std::string StoryTimeManager::GetAnimalKey(const std::string& value) { return value.empty() ? "" : value.substr(1); }

}  // namespace nibbets
