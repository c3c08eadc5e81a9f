/*
 * Reacts to events in the house by walking one of the story lists, picking the stories whose
 * requirements name what has changed, and judging those anew. `EvaluateAndSort` then moves a story
 * to the active or inactive list or lets it wait. A wait ends in another evaluation, which may set
 * a further wait. The handlers share the story lists and one wait per story in
 * `lockedStWaitCoroutines`.
 */
#include <algorithm>

#include "framework/Lists.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/TimerManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/story/StoryTimeManager.h"

// Unlocks and locks stories when creatures grow, boxes are opened, other stories end or waiting times are over.
namespace nibbets {
namespace {

using Stage = AnimalManager::AnimalStage;

// Calls `visit` with the index of each story. `visit` may remove its story from the list, which gives the next story that index.
template <class Visit>
void ForEachStory(const StoryTimeManager::Keys& stories, Visit visit) {
  // The index only advances if the visited story still stands there. With A, B, C, removing A at 0
  // puts B at 0, so 0 is visited again. The key is copied because a reference would then name
  // another story.
  for (std::size_t i = 0; i < stories.size();) {
    const auto key = stories[i];
    visit(static_cast<int>(i));
    if (i < stories.size() && stories[i] == key) ++i;
  }
}

}  // namespace

const StoryTimeManager::Requirements& StoryTimeManager::RequirementsOf(const std::string& key) const {
  static const Requirements none;
  const auto story = manager ? manager->GetStoryTime(key) : Ref<StoryTimeScriptableObject>();
  return story ? story->requirements : none;
}

// With `skipWait`, a story that only has time left to wait becomes active at once; an unmet
// requirement still locks it.
bool StoryTimeManager::EvaluateAndSort(const std::string& key, bool skipWait) {
  return EvaluateStoryTime(
      RequirementsOf(key), key, [&] { SetStoryTimeAsInactive(key); }, [&] { SetStoryTimeAsActive(key); },
      [&](bool done, float secondsLeft) {
        if (done || skipWait)
          SetStoryTimeAsActive(key);
        else
          WaitFor(key, secondsLeft);
      });
}

// Checks all requirements of the story again after the wait, since creatures may have grown meanwhile. The story may also have
// been unlocked or even played by then.
void StoryTimeManager::WaitFor(const std::string& key, float secondsLeft) {
  auto& wait = lockedStWaitCoroutines[key];
  wait.stop();
  // The extra second lets the timer run out before the check: with 5 seconds left, it comes after
  // 6.
  wait = after(secondsLeft + 1, [this, key] {
    if (!Contains(ActiveStoryTimes, key) && !Contains(FinishedStoryTimes, key)) EvaluateAndSort(key);
  });
}

// Game time stands still while the game is paused, but the saved timers of stories go on, so each wait is set anew afterwards.
void StoryTimeManager::onPaused(bool paused) {
  if (paused || Instance.get() != this) return;
  // These keys are already in the map, so `WaitFor` only replaces a handle and inserts nothing
  // during the loop. The empty callbacks leave the lists alone for stories that are not waiting.
  for (auto& [key, wait] : lockedStWaitCoroutines)
    EvaluateStoryTime(RequirementsOf(key), key, {}, {}, [&, &key = key](bool done, float secondsLeft) {
      if (done)
        SetStoryTimeAsActive(key);
      else
        WaitFor(key, secondsLeft);
    });
}

void StoryTimeManager::AnimalUnlocked(const std::string& animalKey) { AnimalStateChanged(animalKey, AnimalManager::Egg); }

void StoryTimeManager::AnimalStateChanged(const std::string& animalKey, Stage stage) {
  Log::info("Animal state changed: " + animalKey + " to " + AnimalManager::StageName(stage));
  ForEachStory(InactiveStoryTimes, [&](int i) { UnlockStoryBecauseOfAnimal(animalKey, stage, i); });
  // This second pass also sees the stories that the first has just opened.
  ForEachStory(ActiveStoryTimes, [&](int i) {
    if (LockStoryBecauseOfAnimal(animalKey, stage, i)) Log::info("Locked ST successfully");
  });
}

bool StoryTimeManager::UnlockStoryBecauseOfAnimal(const std::string& animalKey, Stage stage, int inactiveIndex) {
  const auto key = InactiveStoryTimes.at(static_cast<std::size_t>(inactiveIndex));
  const auto& requirements = RequirementsOf(key);
  // Only a requirement for exactly this stage, and for this creature or "any", makes the full
  // evaluation necessary.
  const bool concerned = std::any_of(requirements.begin(), requirements.end(), [&](auto& requirement) {
    if (requirement.type != StoryTimeRequirementType::Animal || GetAnimalStage(requirement.value) != stage) return false;
    const auto animal = GetAnimalKey(requirement.value);
    return animal == "any" || animal == animalKey;
  });
  return concerned && EvaluateAndSort(key);
}

bool StoryTimeManager::LockStoryBecauseOfAnimal(const std::string& animalKey, Stage stage, int activeIndex) {
  const auto key = ActiveStoryTimes.at(static_cast<std::size_t>(activeIndex));
  const auto& requirements = RequirementsOf(key);
  for (auto& requirement : requirements) {
    if (requirement.type != StoryTimeRequirementType::Animal) continue;
    const auto animal = GetAnimalKey(requirement.value);
    const auto wanted = GetAnimalStage(requirement.value);
    // A story tied to this very creature closes at any other stage, without a full evaluation.
    if (animal == animalKey && wanted != stage) {
      SetStoryTimeAsInactive(key);
      return true;
    }
    // A creature that leaves a stage may have been the one that met "any". If a Kid is wanted, a
    // Kid turning Adult counts, but a Baby turning Kid does not.
    const bool outgrown =
        (stage == AnimalManager::Kid && wanted == AnimalManager::Baby) || (stage == AnimalManager::Adult && wanted == AnimalManager::Kid);
    if (animal == "any" && outgrown) {
      // Another creature may still meet the requirement, so all are evaluated, with empty
      // callbacks that keep the lists unchanged.
      if (EvaluateStoryTime(requirements, key, {}, {}, {})) return false;
      Log::info("Setting story " + key + " as inactive cause of Animal growth");
      SetStoryTimeAsInactive(key);
      return true;
    }
  }
  return false;
}

void StoryTimeManager::ItemUnlocked(const std::string& itemTag) {
  ForEachStory(InactiveStoryTimes, [&](int i) { UnlockStoryBecauseOfItem(itemTag, i); });
}

bool StoryTimeManager::UnlockStoryBecauseOfItem(const std::string& itemTag, int inactiveIndex) {
  const auto key = InactiveStoryTimes.at(static_cast<std::size_t>(inactiveIndex));
  const auto& requirements = RequirementsOf(key);
  const StoryTimeRequirement item{StoryTimeRequirementType::Item, itemTag};
  return Contains(requirements, item) && EvaluateAndSort(key);
}

void StoryTimeManager::UnlockStoryBecauseOfStory(const std::string& finishedSt) {
  const StoryTimeRequirement story{StoryTimeRequirementType::StoryTime, finishedSt};
  const bool skipWait = SavedData::ReadInt("NO_WAIT") == 1;
  ForEachStory(InactiveStoryTimes, [&](int i) {
    const auto key = InactiveStoryTimes[static_cast<std::size_t>(i)];
    const auto& requirements = RequirementsOf(key);
    if (Contains(requirements, story)) EvaluateAndSort(key, skipWait);
  });
}

void StoryTimeManager::DebugRemoveTimers() {
  if (!manager) return;
  for (auto& key : Keys(manager->Keys()))
    if (const auto timer = TimerManager::Instance->GetTimer(key)) {
      timer->StopTimer(true);
      SetStoryTimeAsActive(key);
    }
  // Waits that are still pending would otherwise evaluate their stories again later.
  stopRoutines();
}

}  // namespace nibbets
