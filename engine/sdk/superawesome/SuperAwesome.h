#pragma once

#include <functional>
#include <string>

#include "engine/sdk/Sdk.h"

namespace engine {

// A network of advertisements for children. Each place for an advertisement has a number, its placement.
class SuperAwesome : public Sdk<SuperAwesome> {
 public:
  enum class Event { Loaded = 0, Empty, FailedToLoad, AlreadyLoaded, Shown, FailedToShow, Clicked, Ended, Closed };
  using Callback = std::function<void(int placement, Event event)>;

  // Shows one kind of advertisement.
  class Player {
   public:
    virtual ~Player() = default;
    virtual void useProductionConfiguration() = 0;
    virtual void setTestMode(bool on) = 0;
    virtual void setLandscape() = 0;
    virtual void setCallback(Callback callback) = 0;
    virtual void load(int placement) = 0;
    virtual bool hasAd(int placement) = 0;
    virtual void play(int placement) = 0;
    // These two are for videos.
    virtual void setCloseButtonWithWarning() = 0;
    virtual void setNoCloseButton() = 0;
  };

  virtual ~SuperAwesome() = default;
  virtual void init(bool logging) = 0;
  virtual Player& interstitial() = 0;
  virtual Player& video() = 0;

  static std::unique_ptr<SuperAwesome> makeDefault();
  static void registerTypes();
};

}  // namespace engine
