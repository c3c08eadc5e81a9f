#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// The base of all simulated libraries: it records the last calls, and answers in a later frame.
class SimulatedSdk {
 public:
  static constexpr std::size_t kMostCalls = 1000;
  // Written as in source code: `logEvent("ad_finished", {"count":3})`.
  const std::deque<std::string>& calls() const { return calls_; }
  std::vector<std::string> takeCalls();

 protected:
  template <class... Arguments>
  void record(const std::string& method, const Arguments&... arguments) {
    recordTexts(method, {Value<Arguments>::write(arguments).dump()...});
  }
  // Calls `event` in a later frame, unless this library has been replaced by then.
  void later(std::function<void()> event) const;
  std::weak_ptr<bool> alive() const { return alive_; }

 private:
  void recordTexts(const std::string& method, const std::vector<std::string>& arguments);
  std::deque<std::string> calls_;
  std::shared_ptr<bool> alive_ = std::make_shared<bool>(true);
};

// What the advertisements of a simulated network do.
enum class AdScript {
  NoFill,     // none is ever loaded
  Refused,    // they load, but cannot be shown
  Completed,  // they run to their end
  Aborted,    // they are closed before their end
  Silent,     // the network never answers
  Asked       // they load, and the player watches or closes them
};

class SimulatedAds : public SimulatedSdk {
 public:
  AdScript script = AdScript::NoFill;
  double seconds = 20;  // how long an advertisement is shown that closes by itself

 protected:
  // A place for one advertisement. Showing it empties the place.
  struct Slot {
    bool loaded = false;
  };
  void load(Slot& slot, std::function<void(bool loaded)> answer) const;
  void show(Slot& slot, const std::string& title, std::function<void()> refused, std::function<void(bool completed)> closed) const;
};

}  // namespace engine
