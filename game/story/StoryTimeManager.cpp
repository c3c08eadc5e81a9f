/*
 * Keeps the saved progress of the stories and sorts them into the active, inactive and finished
 * lists. Setup waits for `AnimalManager`, converts older progress, fills the lists and only then
 * subscribes to the events of the house. From there on, stories change lists through the three
 * setters at the end, which raise the matching event after the lists are up to date.
 */
#include "game/story/StoryTimeManager.h"

#include <algorithm>

#include "framework/Lists.h"
#include "game/backbone/StoryMode.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/things/ItemManager.h"

namespace nibbets {
namespace {

using Keys = StoryTimeManager::Keys;
bool IsDigit(char character) { return character >= '0' && character <= '9'; }
}  // namespace

// The manager starts before everything else in the house, since rooms and eggs look for stories in their own `onStarted`.
void StoryTimeManager::describe(Type<StoryTimeManager>& type) {
  type.base<StoryStage>().field("manager", &StoryTimeManager::manager).field("emptyAction", &StoryTimeManager::emptyAction);
  type.field("storyTimeObjectHolder", &StoryTimeManager::storyTimeObjectHolder).order(Hook::Started, -100);
}

void StoryTimeManager::onStarted() {
  if (AnimalManager::Instance) return Initialize();
  AnimalManager::OnAnimalManagerLoad.add(this, &StoryTimeManager::Initialize);
}

void StoryTimeManager::Initialize() {
  AnimalManager::OnAnimalManagerLoad.remove(this, &StoryTimeManager::Initialize);
  // A second manager stops here, before it loads or subscribes to anything.
  if (!Instance.claim(this)) return;
  StoryMode::isPlaying = [] { return IsPlaying(); };
  dataContainer.emplace("Story_Played", 0, '|', true, true);
  converter.emplace(*this, *dataContainer);
  // Conversion comes before loading because the finished list is read from the progress by the
  // present story numbers.
  converter->ConvertAll();
  // Must exist before the stories are loaded, since locking a story removes it from this
  // container.
  storyTimePrefabs = std::make_shared<PreloadableStoryTimeContainer>();
  LoadStoryTimes();

  AnimalManager::OnUnlockAnimal.add(this, &StoryTimeManager::AnimalUnlocked);
  NurseryBed::OnAnimalLoaded.add(this, &StoryTimeManager::AnimalStateChanged);
  AnimalManager::OnAnimalStateChanged.add(this, &StoryTimeManager::AnimalStateChanged);
  OnStoryTimeFinished.add(this, &StoryTimeManager::UnlockStoryBecauseOfStory);
  ItemManager::OnUnlockItem.add(this, &StoryTimeManager::ItemUnlocked);
  OnStoryTimeManagerLoad();
  LoadStoryTimes();
}

// ---- Progress

int StoryTimeManager::ParseStoryNumberFromKey(const std::string& key) {
  // Reads at most two leading digits and needs two characters: "12_a" gives 12, "7_a" gives 7, but
  // "7" alone gives 0.
  if (key.size() < 2 || !IsDigit(key[0])) return 0;
  const int first = key[0] - '0';
  return IsDigit(key[1]) ? first * 10 + key[1] - '0' : first;
}

std::string StoryTimeManager::GetStoryFromNumber(int number) {
  if (StoryTimeManagerData::Instance)
    for (auto& key : StoryTimeManagerData::Instance->Keys())
      if (ParseStoryNumberFromKey(key) == number + 1) return key;
  return "NULL";
}

int StoryTimeManager::Progress(const std::string& key) {
  const int number = ParseStoryNumberFromKey(key);
  // Numbers start at 1 and the saved values at 0, so story 12 is read from index 11.
  return number > 0 && dataContainer ? dataContainer->GetValue(number - 1) : 0;
}

bool StoryTimeManager::IsStoryTimeFinished(const std::string& key) { return Progress(key) == kFinished; }

Keys StoryTimeManager::GetFinishedStoryTimes() const {
  Keys finished;
  for (int i = 0; dataContainer && i < dataContainer->Length(); ++i)
    if ((*dataContainer)[i] == kFinished) finished.push_back(GetStoryFromNumber(i));
  return finished;
}

void StoryTimeManager::StoryTimeGotShown(const std::string& stKey) {
  const int number = ParseStoryNumberFromKey(stKey);
  if (number > 0 && dataContainer) dataContainer->SetValue(number - 1, kShown);
}

void StoryTimeManager::GetShownAndNotShownStoryTimes(Keys& shown, Keys& notShown) {
  shown.clear();
  notShown.clear();
  for (auto& key : ActiveStoryTimes) {
    // Any progress other than `kShown` counts as not shown.
    auto& list = Progress(key) == kShown ? shown : notShown;
    list.push_back(key);
  }
}

// ---- The three lists

void StoryTimeManager::LoadStoryTimes() {
  ActiveStoryTimes.clear();
  InactiveStoryTimes.clear();
  FinishedStoryTimes = GetFinishedStoryTimes();
  drawingIds.clear();
  if (!manager) return;
  const auto keys = manager->Keys();
  // Skips the first and last key. Writing `i + 1` rather than `size() - 1` keeps an empty list
  // from wrapping around to a huge unsigned bound.
  for (std::size_t i = 1; i + 1 < keys.size(); ++i)
    if (!IsStoryTimeFinished(keys[i])) EvaluateAndSort(keys[i]);
}

void StoryTimeManager::SetStoryTimeAsActive(const std::string& stKey) {
  // A wait or event that comes late must not reopen a finished story.
  if (Contains(FinishedStoryTimes, stKey)) return;
  std::erase(InactiveStoryTimes, stKey);
  AddOnce(ActiveStoryTimes, stKey);
  // Raised even if the story was already active, so listeners can hear of the same story more than
  // once.
  OnStoryTimeUnlocked(stKey);
}

void StoryTimeManager::SetStoryTimeAsInactive(const std::string& stKey) {
  std::erase(ActiveStoryTimes, stKey);
  AddOnce(InactiveStoryTimes, stKey);
  storyTimePrefabs->RemoveStoryTime(stKey);
  OnStoryTimeLocked(stKey);
}

// Changes only the lists, not the saved progress. The event comes last because
// `UnlockStoryBecauseOfStory` answers it by walking the inactive stories, where this one must no
// longer stand.
void StoryTimeManager::FinishStoryTime(const std::string& stKey) {
  std::erase(ActiveStoryTimes, stKey);
  std::erase(InactiveStoryTimes, stKey);
  AddOnce(FinishedStoryTimes, stKey);
  OnStoryTimeFinished(stKey);
}

}  // namespace nibbets
