/*
 * Simulates the advertisement library by turning the outcomes of SimulatedAds into the events of
 * IronSource. Each request is recorded first, then handed to `load` or `show` with the slot of its
 * kind. Those answer later through the lambdas given here, which raise the matching events, or not
 * at all if the script is Silent.
 */
#include "engine/sdk/ironsource/SimulatedIronSource.h"

namespace engine {
namespace {

const IronSource::Error kNoFill{509, "no advertisement to show"};
const IronSource::Error kNotShown{510, "the advertisement cannot be shown now"};

IronSource::Impression impressionOf(const std::string& placement, const std::string& adUnit) {
  return {.auctionId = "simulated", .placement = placement, .network = "simulated", .instanceId = "0", .instanceName = "Simulated", .adUnit = adUnit};
}

}  // namespace

std::unique_ptr<IronSource> IronSource::makeDefault() { return std::make_unique<SimulatedIronSource>(); }

void SimulatedIronSource::setSegment(std::int64_t creationDate, const std::map<std::string, std::string>& values) {
  record("setSegment", creationDate, values);
}

void SimulatedIronSource::init(const std::string& appKey) {
  record("init", appKey);
  if (script == AdScript::Silent) return;
  later([this] {
    // The segment is announced before `initialised`, so listeners to the latter can already rely
    // on it.
    segmentReceived("simulated");
    initialised();
  });
}

void SimulatedIronSource::loadInterstitial() {
  record("loadInterstitial");
  load(interstitialSlot_, [this](bool loaded) {
    if (loaded)
      interstitial.ready();
    else
      interstitial.loadFailed(kNoFill);
  });
}

void SimulatedIronSource::showInterstitial(const std::string& placement) {
  record("showInterstitial", placement);
  // The screen reports only the end of an advertisement, so `opened`, the impression, `shown` and
  // `closed` are raised in one go at that point. Whether it ran to its end makes no difference for
  // an interstitial.
  show(
      interstitialSlot_, placement, [this] { interstitial.showFailed(kNotShown); },
      [this, placement](bool) {
        interstitial.opened();
        impressionReady(impressionOf(placement, "interstitial"));
        interstitial.shown();
        interstitial.closed();
      });
}

void SimulatedIronSource::loadRewardedVideo() {
  record("loadRewardedVideo");
  load(rewardedSlot_, [this](bool loaded) {
    if (loaded)
      rewardedVideo.ready();
    else
      rewardedVideo.loadFailed(kNoFill);
  });
}

void SimulatedIronSource::showRewardedVideo(const std::string& placement) {
  record("showRewardedVideo", placement);
  show(
      rewardedSlot_, placement, [this] { rewardedVideo.showFailed(kNotShown); },
      [this, placement](bool completed) {
        rewardedVideo.opened();
        impressionReady(impressionOf(placement, "rewarded_video"));
        // The reward is told before `closed`, so a listener to `closed` can already know whether
        // one was earned. An aborted video raises the other events without it.
        if (completed) rewardedVideo.rewarded();
        rewardedVideo.closed();
      });
}

// Banners fail to load for players (AdScript::Asked), since the running game has no place where one could be shown.
void SimulatedIronSource::loadBanner(BannerSize size, BannerPosition position) {
  record("loadBanner", static_cast<int>(size), static_cast<int>(position));
  load(bannerSlot_, [this](bool loaded) {
    // `script` is read when the answer arrives. Under Asked the slot does load, as only NoFill
    // prevents that, so the failure has to be made here.
    if (loaded && script != AdScript::Asked)
      banner.loaded();
    else
      banner.loadFailed(kNoFill);
  });
}

}  // namespace engine
