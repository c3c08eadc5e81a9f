#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The game's way to all analytics services. The static calls work at any time; the component itself lives from the
// first scene to the end and counts play time and advertisements. It knows neither stories nor creatures nor
// mini-games: the game reports their events here.
class AnalyticsWrapper : public Component {
 public:
  using TextParameters = std::vector<std::pair<std::string, std::string>>;

  static void GA_TrackEvent(const std::string& category, const std::string& action, const std::string& label, int value);
  static void GA_TrackEventOnce(const std::string& key, const std::string& category, const std::string& action, const std::string& label, int value);
  // Sends the event once in the life of an installation.
  static void TrackEventOnce(const std::string& key, const std::string& action);
  static void Firebase_TrackEvent(const std::string& name, const TextParameters& parameters);
  static void Firebase_TrackAdLocationEvent(const std::string& adLocation);
  static void Firebase_TrackTimeEvent(const std::string& name, bool includeABTestSuffix);
  static void Firebase_TrackTimeEventOnce(const std::string& key, const std::string& name, bool includeABTestSuffix = true);
  static void KivoPulse_TrackEvent(const std::string& name, const std::string& category, const std::string& action, const std::string& label,
                                   std::optional<double> value = {});
  static std::string AppendABTestSuffix() { return ""; }

  // ---- The living hub
  static constexpr int MINUTES_TRACK_INTERVAL = 5;
  static constexpr int FREE_REWARD_TRACK_TIMEOUT = 3600;  // seconds of play
  static constexpr const char* FREE_REWARD_EVENT_NAME = "in_60_mins_collected_free_reward";
  static constexpr int MINIGAMES_PLAYTIME_TIMEOUT = 1800;
  static constexpr const char* MINIGAMES_PLAYTIME_TIME_KEY = "Minigames_Playtime_Time";
  static constexpr const char* MINIGAMES_PLAYTIME_STATE_KEY = "Minigames_Playtime_State";
  static constexpr const char* MINIGAMES_PLAYTIME_MINIGAME_KEY = "Minigames_Playtime_Minigame";
  static constexpr const char* MINIGAMES_PLAYTIME_EVENT_NAME = "minigames_playtime_after_";
  // Counts which mini-games are played in the half hour after a new mini-game was unlocked.
  enum class MinigamesPlaytimeState { Waiting = 0, Tracking = 1, Tracked = 2 };
  struct MinigamePlaytime {
    std::string name;      // "PetsRacing"
    std::string savedKey;  // the seconds that were spent in the mini-game
  };

  static inline Single<AnalyticsWrapper> instance;
  static inline Static<std::vector<MinigamePlaytime>> minigames;  // all mini-games of the game

  static void StoryStarted(const std::string& key);
  static void StoryFinished(const std::string& key, int finishedStories);
  static void CreatureUnlocked(const std::string& key, int unlockedCreatures);
  void MinigameUnlocked(const std::string& name);

  void onStarted() override;
  void onFrame() override;

 private:
  static bool IsFirst(const std::string& key);
  static int PlayMinutes();
  static std::string EventNameOf(const std::string& minigame);
  static Json TimeParameter();
  void Init();
  void TrackAds();
  void TrackFreeReward();
  void TrackMinigamesPlaytime();
  void SetPlaytimeState(MinigamesPlaytimeState state);

  int last_minutes_tracked = 0;
  int totalAdsWatched = 0, sessionAdsWatched = 0, adsWatchedOverTime = 0;
  bool isFreeRewardTracked = false;
  MinigamesPlaytimeState minigamesPlaytimeState = MinigamesPlaytimeState::Waiting;
  int minigamesPlaytimeTime = 0;
};

}  // namespace nibbets
