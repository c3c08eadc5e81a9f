/*
 * Places rewards in hiding places around the house, in return for time spent in the house, in
 * other scenes, with the game paused or with it closed. Scene and pause events only note times and
 * set flags. `onFrame` does the work once the house is active and its collectibles are spawned,
 * turning each span of time into a number of rewards. `AttemptToSpawnRewards` then picks that many
 * free places at random. `_timeSinceLastReward` is shared by these checks and starts again from 0
 * at each attempt.
 */
#include "game/house/purse/HiddenRewardsManager.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Scenes.h"
#include "engine/text/NumberText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/house/HouseCollectables.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/things/ItemManager.h"

namespace nibbets {
namespace {

float Minutes(double seconds) { return static_cast<float>(seconds / 60); }
int Rounded(float number) { return static_cast<int>(NumberText::roundToEven(number)); }

// The number of rewards grows more slowly the longer the player was away. It is 0 when the clock was set back.
int RewardsForAbsence(double seconds) { return seconds > 0 ? Rounded(std::sqrt(Minutes(seconds) / 3)) : 0; }

}  // namespace

void HiddenRewardsManager::onCreated() {
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  // Set only here, so the time for which the game was closed is judged once per run.
  _spawnClosedGameRewards = true;
  Scenes::activeChanged.add(this, &HiddenRewardsManager::OnActiveSceneChanged);
  HouseCollectables::OnCollectiblesSpawned.add(this, &HiddenRewardsManager::OnCollectiblesSpawned);
}

// ---- Leaving the house or the game, and coming back

void HiddenRewardsManager::OnActiveSceneChanged(const std::string&, const std::string& next) {
  const bool isHouse = next == SceneTransitionManager::HOUSE_SCENE_NAME;
  // Only the step out of the house sets the time. Moving on between other scenes keeps it, so the
  // whole absence counts.
  if (_activeHouseScreen && !isHouse) {
    _activeHouseScreen = false;
    _hasWentOutOfSceneDateTime = DateTime::now();
  } else if (isHouse) {
    _activeHouseScreen = true;
    // Holds the checks back until the house has its collectibles again. Otherwise a place whose
    // reward is not back yet would look free.
    _collectiblesSpawned = false;
    _spawnOutOfHouseSceneRewards = true;
  }
}

void HiddenRewardsManager::onPaused(bool paused) {
  _gameIsPaused = paused;
  if (paused)
    _hasPausedGameDateTime = DateTime::now();
  else
    _spawnPausedGameRewards = true;
}

// Uses the same culture as the parsing in `CheckClosedGame`; the two must stay alike.
void HiddenRewardsManager::onQuit() { SavedData::SetString(SAVEDATA_KEY, _closedGameTimer ? DateTime::now().write(Culture::device()) : ""); }

void HiddenRewardsManager::onFrame() {
  if (_gameIsPaused || !_activeHouseScreen) return;
  CountInHouse();
  if (!_collectiblesSpawned) return;
  CheckOutOfHouse();
  CheckPausedGame();
  CheckClosedGame();
}

// ---- How many rewards the time is worth

void HiddenRewardsManager::CountInHouse() {
  if (!_inHouseSceneTimer) return;
  _timeSinceLastReward += Time::delta();
  // The counter runs on while the collectibles are missing, so a reward that falls due then comes
  // as soon as they are there.
  if (_timeSinceLastReward > REWARD_MINUTE_TIMER_MINUTES * 60 && _collectiblesSpawned) AttemptToSpawnRewards(1);
}

// Adds the whole seconds already counted towards the next reward: 100 seconds away with a counter
// of 40.7 make 140.
double HiddenRewardsManager::SecondsSince(const DateTime& moment) const { return DateTime::now() - moment + std::trunc(_timeSinceLastReward); }

void HiddenRewardsManager::CheckOutOfHouse() {
  if (!_outOfHouseSceneTimer || !_spawnOutOfHouseSceneRewards) return;
  // Cleared before anything else can return, so that each homecoming is judged once.
  _spawnOutOfHouseSceneRewards = false;
  if (!_hasWentOutOfSceneDateTime) return;
  const double seconds = SecondsSince(*_hasWentOutOfSceneDateTime);
  // Half a reward per minute: 6 minutes give 3, while 45 seconds give 0.375 and so none.
  const int count = Rounded(Minutes(seconds) * 0.5f);
  if (count >= 1)
    AttemptToSpawnRewards(count);
  else
    _timeSinceLastReward = static_cast<float>(seconds);
}

void HiddenRewardsManager::CheckPausedGame() {
  if (!_pausedGameTimer || !_spawnPausedGameRewards) return;
  _spawnPausedGameRewards = false;
  if (!_hasPausedGameDateTime) return;
  // An absence of 45 minutes gives the root of 45 / 3, about 3.87, and so 4 rewards.
  const int count = RewardsForAbsence(SecondsSince(*_hasPausedGameDateTime));
  if (count >= 1) AttemptToSpawnRewards(count);
}

void HiddenRewardsManager::CheckClosedGame() {
  if (!_closedGameTimer || !_spawnClosedGameRewards) return;
  _spawnClosedGameRewards = false;
  const auto closed = DateTime::tryParse(SavedData::GetString(SAVEDATA_KEY), Culture::device());
  // Leaves out the counter, which belongs to the present run. A time that cannot be parsed gives
  // no rewards.
  const int count = closed ? RewardsForAbsence(DateTime::now() - *closed) : 0;
  if (count >= 1) AttemptToSpawnRewards(count);
}

// ---- Hiding places

bool HiddenRewardsManager::IsPresent(const HiddenRewardAsset& spot) {
  if (!spot.UseItemTagAsConstraint) return true;
  if (!ItemManager::Instance) return false;
  const auto& items = ItemManager::Instance->activeItemDict;
  const auto item = items.find(spot.ItemTag);
  // The thing must be known by its tag and also be active in the scene.
  return item != items.end() && item->second && item->second->object->isActiveInHierarchy();
}

// The active list only grows: a place that became available once stays so. The filtered list is
// built anew and leaves out places whose reward still lies there, so that no place gets two.
void HiddenRewardsManager::RefreshLists() {
  for (auto& spot : _hiddenRewardsData)
    if (spot && std::find(_activeRewardsData.begin(), _activeRewardsData.end(), spot) == _activeRewardsData.end() && IsPresent(*spot))
      _activeRewardsData.push_back(spot);
  _filteredRewardsData.clear();
  for (auto& spot : _activeRewardsData)
    if (!HouseCollectables::Instance->CheckIfCollectibleExists(spot->name)) _filteredRewardsData.push_back(spot);
}

void HiddenRewardsManager::AttemptToSpawnRewards(int count) {
  // The wait starts again even if no place turns out to be free.
  _timeSinceLastReward = 0;
  RefreshLists();
  // Stops early when the places run out: 5 rewards with 2 free places give 2, and the rest are
  // dropped.
  for (; count > 0 && !_filteredRewardsData.empty(); --count) {
    const auto spot = _filteredRewardsData.begin() + static_cast<std::ptrdiff_t>(Random::index(_filteredRewardsData.size()));
    InstantiateReward(**spot);
    // Erased only after use, since erasing invalidates the iterator; it keeps the same place from
    // being drawn twice.
    _filteredRewardsData.erase(spot);
  }
}

// Called from the debug menu, which testers can also open outside the house.
void HiddenRewardsManager::SpawnAllAvailableRewards() {
  if (!HouseCollectables::Instance) return;
  _timeSinceLastReward = 0;
  RefreshLists();
  Log::info("Available rewards spawned: " + std::to_string(_filteredRewardsData.size()));
  for (auto& spot : _filteredRewardsData) InstantiateReward(*spot);
}

void HiddenRewardsManager::InstantiateReward(const HiddenRewardAsset& spot) {
  // One unit, visible at once, without a fall, a hint or an expiry, so it lies there until it is
  // tapped. The place's name becomes the reward's id, by which `RefreshLists` finds the place
  // taken.
  const auto reward = HouseCollectables::Instance->SpawnCollectableReward(spot.RewardPos, spot.RewardItem.name, 1, false, glm::vec3(0), false,
                                                                          spot.name, false, false);
  if (!reward) return;
  if (spot.SelectedAnimation == AnimationType::FadeIn) reward->StartFadeInAnimation(spot.FadeInAnimationTime);
  if (spot.SelectedAnimation == AnimationType::SlideIn) reward->StartSlideInAnimation(spot.SlideInStart(), spot.SlideInAnimationTime);
}

void HiddenRewardsManager::describe(Type<HiddenRewardsManager>& type) {
  using H = HiddenRewardsManager;
  // The registered names lack the underscore of the members.
  type.field("hiddenRewardsData", &H::_hiddenRewardsData).field("inHouseSceneTimer", &H::_inHouseSceneTimer);
  type.field("outOfHouseSceneTimer", &H::_outOfHouseSceneTimer).field("pausedGameTimer", &H::_pausedGameTimer);
  type.field("closedGameTimer", &H::_closedGameTimer);
}

}  // namespace nibbets
