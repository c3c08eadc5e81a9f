/*
 * Declares the calls and events for two kinds of advertisement, interstitial and rewarded, each
 * kind with its own group of events. The load and show calls return nothing, so their outcome
 * arrives through the events. `makeDefault` gives the implementation to use.
 */
#pragma once

#include <string>

#include "engine/core/Event.h"
#include "engine/sdk/Sdk.h"

namespace engine {

// A network of advertisements for children. Each of its events carries one text.
class Kidoz : public Sdk<Kidoz> {
 public:
  virtual ~Kidoz() = default;

  virtual void init(const std::string& publisher, const std::string& token) = 0;
  virtual void loadInterstitial() = 0;
  virtual bool isInterstitialLoaded() = 0;
  virtual void showInterstitial() = 0;
  virtual void loadRewarded() = 0;
  virtual bool isRewardedLoaded() = 0;
  virtual void showRewarded() = 0;

  struct {
    Event<std::string> opened, closed, ready, failed, noOffers;
  } interstitial;
  struct {
    Event<std::string> opened, started, done, closed, ready, failed, noOffers;
  } rewarded;

  static std::unique_ptr<Kidoz> makeDefault();
  static void registerTypes();
};

}  // namespace engine
