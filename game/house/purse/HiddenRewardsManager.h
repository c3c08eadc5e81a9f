#pragma once

#include <optional>

#include "engine/text/DateTime.h"
#include "game/house/purse/HiddenRewardAsset.h"

namespace nibbets {

// Lets rewards turn up in the house as time passes: while the player is there, and for the time spent in other scenes,
// in another application, and with the game closed. A spot is free while nothing lies there.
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
  double SecondsSince(const DateTime& moment) const;  // with those counted in the house

  void AttemptToSpawnRewards(int count);
  void RefreshLists();
  static bool IsPresent(const HiddenRewardAsset& spot);
  static void InstantiateReward(const HiddenRewardAsset& spot);

  std::vector<Ref<HiddenRewardAsset>> _hiddenRewardsData;
  bool _inHouseSceneTimer = true, _outOfHouseSceneTimer = true, _pausedGameTimer = true, _closedGameTimer = true;

  std::vector<Ref<HiddenRewardAsset>> _activeRewardsData;    // whose thing was seen once in this run
  std::vector<Ref<HiddenRewardAsset>> _filteredRewardsData;  // those that are free
  float _timeSinceLastReward = 0;
  bool _activeHouseScreen = false;
  bool _collectiblesSpawned = false;  // what lay there before has its spots back
  bool _spawnOutOfHouseSceneRewards = false, _spawnPausedGameRewards = false, _spawnClosedGameRewards = false;
  std::optional<DateTime> _hasWentOutOfSceneDateTime, _hasPausedGameDateTime;
  bool _gameIsPaused = false;
};

}  // namespace nibbets
