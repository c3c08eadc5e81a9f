#pragma once

#include <optional>

#include "engine/text/DateTime.h"
#include "game/house/purse/HiddenRewardAsset.h"

namespace nibbets {

// Makes rewards appear in the house as time passes: while the player is there, and for the time that the player spent in other
// scenes, in another application, or with the game closed. Each hiding place holds one reward at a time.
class HiddenRewardsManager : public Component {
 public:
  static constexpr float REWARD_MINUTE_TIMER_MINUTES = 5;
  static constexpr const char* SAVEDATA_KEY = "HiddenRewardsAppCloseTime";
  static inline Single<HiddenRewardsManager> Instance;

  void SpawnAllAvailableRewards();
  void AddHiddenRewardToList(Ref<HiddenRewardAsset> hiddenReward) { _hiddenRewardsData.push_back(hiddenReward); }
  void RemoveHiddenRewardFromList(Ref<HiddenRewardAsset> hiddenReward) { std::erase(_hiddenRewardsData, hiddenReward); }
  const std::vector<Ref<HiddenRewardAsset>>& GetHiddenRewards() const { return _hiddenRewardsData; }

  void onCreated() override;
  void onFrame() override;
  void onPaused(bool paused) override;
  void onQuit() override;
  static void describe(Type<HiddenRewardsManager>& type);

 private:
  void OnActiveSceneChanged(const std::string& current, const std::string& next);
  void OnCollectiblesSpawned() { _collectiblesSpawned = true; }

  void CountInHouse();
  void CheckOutOfHouse();
  void CheckPausedGame();
  void CheckClosedGame();
  double SecondsSince(const DateTime& moment) const;  // plus the time already counted in the house

  void AttemptToSpawnRewards(int count);
  void RefreshLists();
  static bool IsPresent(const HiddenRewardAsset& spot);
  static void InstantiateReward(const HiddenRewardAsset& spot);

  std::vector<Ref<HiddenRewardAsset>> _hiddenRewardsData;
  bool _inHouseSceneTimer = true, _outOfHouseSceneTimer = true, _pausedGameTimer = true, _closedGameTimer = true;

  std::vector<Ref<HiddenRewardAsset>> _activeRewardsData;    // hiding places that have been usable in this run
  std::vector<Ref<HiddenRewardAsset>> _filteredRewardsData;  // the hiding places without a reward
  float _timeSinceLastReward = 0;
  bool _activeHouseScreen = false;
  bool _collectiblesSpawned = false;  // the saved rewards lie in the house again, so it is known which hiding places are free
  bool _spawnOutOfHouseSceneRewards = false, _spawnPausedGameRewards = false, _spawnClosedGameRewards = false;
  std::optional<DateTime> _hasWentOutOfSceneDateTime, _hasPausedGameDateTime;
  bool _gameIsPaused = false;
};

}  // namespace nibbets
