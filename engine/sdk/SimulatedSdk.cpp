/*
 * Logs calls and plays the part of an advertisement network as `script` dictates. Answers are
 * posted instead of given inside the call, and a weak pointer to `alive_` drops those that outlive
 * their library. That guard is what lets events hold `this` or a slot by reference.
 */
#include "engine/sdk/SimulatedSdk.h"

#include "engine/ads/AdScreen.h"
#include "engine/core/Post.h"

namespace engine {

std::vector<std::string> SimulatedSdk::takeCalls() {
  std::vector<std::string> taken(calls_.begin(), calls_.end());
  calls_.clear();
  return taken;
}

void SimulatedSdk::recordTexts(const std::string& method, const std::vector<std::string>& arguments) {
  std::string text;
  for (auto& argument : arguments) text += (text.empty() ? "" : ", ") + argument;
  calls_.push_back(method + "(" + text + ")");
  // The log keeps the newest calls: the 1001st pushes out the first.
  if (calls_.size() > kMostCalls) calls_.pop_front();
}

void SimulatedSdk::later(std::function<void()> event) const {
  post([event = std::move(event), alive = std::weak_ptr(alive_)] {
    if (!alive.expired()) event();
  });
}

void SimulatedAds::load(Slot& slot, std::function<void(bool)> answer) const {
  if (script == AdScript::Silent) return;
  // `loaded` is settled when the load is asked for, so a later change of `script` does not alter
  // this answer.
  later([&slot, answer = std::move(answer), loaded = script != AdScript::NoFill] {
    slot.loaded = loaded;
    answer(loaded);
  });
}

void SimulatedAds::show(Slot& slot, const std::string& title, std::function<void()> refused, std::function<void(bool)> closed) const {
  if (script == AdScript::Silent) return;
  // Empties the place even if the showing is then refused, so each attempt needs a new load.
  const bool loaded = std::exchange(slot.loaded, false);
  const auto tell = [closed = std::move(closed), alive = alive()](bool completed) {
    if (!alive.expired()) closed(completed);
  };
  if (!loaded || script == AdScript::Refused || !AdScreen::show(title, tell)) {
    later(std::move(refused));
  } else if (script != AdScript::Asked) {
    AdScreen::closeAfter(seconds, script == AdScript::Completed);
  }
}

}  // namespace engine
