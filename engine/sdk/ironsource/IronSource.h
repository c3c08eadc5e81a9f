/*
 * Defines the interface through which the game asks for interstitials, rewarded videos and
 * banners. Requests go out through virtual methods that return no result, and outcomes come back
 * through the events below, grouped by kind of advertisement. A load is thus answered by an event
 * such as `ready` or `loadFailed`, not by the call itself.
 */
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/sdk/Sdk.h"

namespace engine {

// The library that picks advertisements from several networks.
class IronSource : public Sdk<IronSource> {
 public:
  struct Error {
    int code = 0;
    std::string text;
  };
  // An advertisement that was shown, and what it earned if that is known.
  struct Impression {
    std::string auctionId, placement, network, instanceId, instanceName, adUnit;
    std::optional<double> revenue;
  };
  // The simulated library records the number of the value, so a new entry in front would change
  // the recorded calls: Smart is 2 now.
  enum class BannerSize { Standard, Large, Smart };
  enum class BannerPosition { Top, Bottom };

  virtual ~IronSource() = default;

  virtual void setConsent(bool given) = 0;
  virtual void setMetaData(const std::string& key, const std::string& value) = 0;
  virtual void setSegment(std::int64_t creationDate, const std::map<std::string, std::string>& values) = 0;
  virtual void init(const std::string& appKey) = 0;
  virtual void validateIntegration() = 0;
  virtual void launchTestSuite() = 0;
  virtual void onApplicationPause(bool paused) = 0;

  virtual bool isInterstitialReady() = 0;
  virtual void loadInterstitial() = 0;
  virtual void showInterstitial(const std::string& placement) = 0;
  virtual bool isRewardedVideoAvailable() = 0;
  virtual void loadRewardedVideo() = 0;
  virtual void showRewardedVideo(const std::string& placement) = 0;
  virtual void loadBanner(BannerSize size, BannerPosition position) = 0;
  virtual void displayBanner() = 0;
  virtual void hideBanner() = 0;

  // The events belong to the implementation object. `use` replaces that object along with its
  // listeners, so choose the implementation before subscribing.
  Event<std::string> segmentReceived;
  Event<> initialised;
  Event<Impression> impressionReady;
  struct {
    Event<> ready, opened, shown, clicked, closed;
    Event<Error> loadFailed, showFailed;
  } interstitial;
  // `rewarded` is separate from `closed`, because a video can be closed before it has earned
  // anything.
  struct {
    Event<> ready, available, unavailable, opened, rewarded, clicked, closed;
    Event<Error> loadFailed, showFailed;
  } rewardedVideo;
  struct {
    Event<> loaded, clicked, leftApplication, dismissed, presented;
    Event<Error> loadFailed;
  } banner;

  static std::unique_ptr<IronSource> makeDefault();
  static void registerTypes() {}  // no self-test asks for this library
};

}  // namespace engine
