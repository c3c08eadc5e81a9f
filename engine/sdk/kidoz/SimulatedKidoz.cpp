/*
 * Answers the loads and shows of Kidoz with the events of the matching group. Each request is
 * recorded first and then handed to the shared `load` or `show`, whose callbacks choose the event:
 * a load ends in `ready` or `noOffers`, a show in `failed` or in a run from `opened` to `closed`.
 */
#include "engine/sdk/kidoz/SimulatedKidoz.h"

namespace engine {

std::unique_ptr<Kidoz> Kidoz::makeDefault() { return std::make_unique<SimulatedKidoz>(); }
void Kidoz::registerTypes() { Types::add<Kidoz>("KidozSDK.Kidoz"); }

void SimulatedKidoz::loadInterstitial() {
  record("loadInterstitial");
  load(interstitialSlot_, [this](bool loaded) {
    if (loaded)
      interstitial.ready("");
    else
      interstitial.noOffers("");
  });
}

void SimulatedKidoz::showInterstitial() {
  record("showInterstitial");
  show(
      interstitialSlot_, "Kidoz", [this] { interstitial.failed(""); },
      [this](bool) {
        interstitial.opened("");
        interstitial.closed("");
      });
}

void SimulatedKidoz::loadRewarded() {
  record("loadRewarded");
  load(rewardedSlot_, [this](bool loaded) {
    if (loaded)
      rewarded.ready("");
    else
      rewarded.noOffers("");
  });
}

void SimulatedKidoz::showRewarded() {
  record("showRewarded");
  show(
      rewardedSlot_, "Kidoz", [this] { rewarded.failed(""); },
      [this](bool completed) {
        rewarded.opened("");
        rewarded.started("");
        // `done` precedes `closed` and is left out when the advertisement was not completed:
        // opened, started, closed.
        if (completed) rewarded.done("");
        rewarded.closed("");
      });
}

}  // namespace engine
