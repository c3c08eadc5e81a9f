/*
 * Describes one advertisement: what it is, how far its loading has come and whether another try is
 * allowed. The code that loads it reports each step through the `Set...` methods and asks
 * `CanLoadAd` and `IsReady` before it acts. `SetAdService` has to come first if the limits of the
 * service shall count.
 */
#pragma once

#include <memory>
#include <string>

namespace nibbets {

class AdLocation;
class AdService;

enum class BannerSize { SMALL = 0, LARGE = 1, SMART = 2 };
enum class BannerPosition { TOP = 0, BOTTOM = 1 };
struct AdPreferences {
  BannerSize banner_size = BannerSize::SMALL;
  BannerPosition banner_position = BannerPosition::TOP;
};
struct AdOffset {
  int x = 0, y = 0;
  static AdOffset GetDefault() { return {}; }
};

// An advertisement that a network can load, show once, and then must load anew.
class AdData {
 public:
  static constexpr int STATE_EMPTY = 0;
  static constexpr int STATE_LOADING = 1;
  static constexpr int STATE_LOADED = 2;

  static constexpr const char* TYPE_INTERSTITIAL = "interstitial";
  static constexpr const char* TYPE_INTERSTITIAL_VIDEO = "interstitial_video";
  static constexpr const char* TYPE_STATIC = "static";
  static constexpr const char* TYPE_VIDEO = "video";
  static constexpr const char* TYPE_BANNER = "banner";
  static constexpr const char* TYPE_MORE_APPS = "more_apps";
  static constexpr const char* TYPE_PANEL = "panel";
  static constexpr const char* TYPE_PLAYABLE = "playable";
  static constexpr const char* TYPE_IN_GAME = "in_game";

  AdData(int ad_network_id, std::string key, std::string key_no_comp, std::string type, std::shared_ptr<AdLocation> location)
      : ad_location(std::move(location)),
        ad_network_id(ad_network_id),
        key(std::move(key)),
        key_no_comp(std::move(key_no_comp)),
        type(std::move(type)) {}

  // Weak, because a shared pointer back to the owner would keep both alive for ever.
  std::weak_ptr<AdLocation> ad_location;  // the place that shows this advertisement; it owns it
  AdService* ad_service = nullptr;        // networks live as long as the process
  int ad_network_id;
  int state = STATE_EMPTY;
  bool is_ad_cached = false;
  double preload_timeout = 0;
  std::string key, key_no_comp, type;
  // A negative value means no limit; `SetAdService` replaces it for the types that have one.
  int max_attempts = -1;
  int attempt = 0;  // failed loads since the last success

  void SetStartedLoading();
  void SetLoaded();
  void SetCached() { is_ad_cached = true; }
  void SetEmpty();
  // A failure counts like an empty answer and causes the same delay.
  void SetFailedToLoad() { SetEmpty(); }
  // With a limit of 3, loads are allowed while `attempt` is below 3; the third failure of a new
  // object ends them until `SetLoaded` resets the count.
  bool CanLoadAd() const { return max_attempts < 0 || attempt < max_attempts; }
  // The cached flag is enough by itself, whatever `state` says.
  bool IsReady() const { return state == STATE_LOADED || is_ad_cached; }
  void SetAdService(AdService* service);
  int LoadTimeInMS() const { return load_time; }
  static int GetTimeoutLenght(int iteration);

 private:
  void SetMaxAttempts();
  void TakeLoadTime();
  // Stays at the value of the previous load while a new one is running.
  int load_time = 0;
  double load_start = 0;
};

}  // namespace nibbets
