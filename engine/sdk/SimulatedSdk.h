#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// What all simulated libraries have in common: they write down the last calls, and answer in a later frame.
class SimulatedSdk {
 public:
  static constexpr std::size_t kMostCalls = 1000;
  // As in source code: `logEvent("ad_finished", {"count":3})`.
  const std::deque<std::string>& calls() const { return calls_; }
  std::vector<std::string> takeCalls();

 protected:
  template <class... Arguments>
  void record(const std::string& method, const Arguments&... arguments) {
    recordTexts(method, {Value<Arguments>::write(arguments).dump()...});
  }
  // Nothing comes once this library has been replaced.
  void later(std::function<void()> event) const;
  std::weak_ptr<bool> alive() const { return alive_; }

 private:
  void recordTexts(const std::string& method, const std::vector<std::string>& arguments);
  std::deque<std::string> calls_;
  std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
};

// What becomes of the advertisements of a simulated network.
enum class AdScript {
  NoFill,     // there is never one
  Refused,    // it loads, but does not show
  Completed,  // it runs to its end
  Aborted,    // it is closed before
  Silent,     // nothing is ever answered
  Asked       // it loads, and the player chooses on the screen
};

class SimulatedAds : public SimulatedSdk {
 public:
  AdScript script = AdScript::NoFill;
  double seconds = 20;  // how long one stays up that closes by itself

 protected:
  // One place for an advertisement: loaded, shown once, empty again.
  struct Slot {
    bool loaded = false;
  };
  void load(Slot& slot, std::function<void(bool loaded)> answer) const;
  void show(Slot& slot, const std::string& title, std::function<void()> refused, std::function<void(bool completed)> closed) const;
};

}  // namespace engine
