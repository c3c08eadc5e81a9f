/*
 * Simulates the network with two players, one for interstitials and one for videos, that share
 * their owner's record and script. Each player keeps its own callback and slots, so the same
 * placement number can be loaded in one and empty in the other.
 */
#pragma once

#include <map>

#include "engine/sdk/SimulatedSdk.h"
#include "engine/sdk/superawesome/SuperAwesome.h"

namespace engine {

// Shows advertisements as `script` says; without a script there are none.
class SimulatedSuperAwesome : public SuperAwesome, public SimulatedAds {
 public:
  void init(bool logging) override { record("init", logging); }
  Player& interstitial() override { return interstitial_; }
  Player& video() override { return video_; }

 private:
  class SimulatedPlayer : public Player {
   public:
    // Stores the reference without using it, since the owner is still being constructed at this
    // point.
    SimulatedPlayer(SimulatedSuperAwesome& owner, std::string name) : owner_(owner), name_(std::move(name)) {}
    void useProductionConfiguration() override { owner_.record(name_ + ".useProductionConfiguration"); }
    void setTestMode(bool on) override { owner_.record(name_ + ".setTestMode", on); }
    void setLandscape() override { owner_.record(name_ + ".setLandscape"); }
    void setCallback(Callback callback) override { callback_ = std::move(callback); }
    void load(int placement) override;
    // Asking about an unknown placement creates its slot.
    bool hasAd(int placement) override { return slots_[placement].loaded; }
    void play(int placement) override;
    void setCloseButtonWithWarning() override { owner_.record(name_ + ".setCloseButtonWithWarning"); }
    void setNoCloseButton() override { owner_.record(name_ + ".setNoCloseButton"); }

   private:
    void tell(int placement, Event event) const {
      if (callback_) callback_(placement, event);
    }
    SimulatedSuperAwesome& owner_;
    std::string name_;
    Callback callback_;
    // A map keeps its slots where they are when others are added, so a load under way can still
    // reach its slot.
    std::map<int, Slot> slots_;  // by placement
  };
  SimulatedPlayer interstitial_{*this, "interstitial"};
  SimulatedPlayer video_{*this, "video"};
};

}  // namespace engine
