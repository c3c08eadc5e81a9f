/*
 * Queues requests by name and finishes them in `deliver`, each call of which counts down one frame
 * of a request's delay.
 */
#include "engine/data/Resources.h"

#include <set>
#include <vector>

namespace engine {
namespace {

struct Request {
  std::string name;
  std::function<void(bool)> finish;
  int frames;
};
struct State {
  std::vector<Request> requests;
  std::map<std::string, int> delays;
  std::set<std::string> failing;
};
Static<State> state;

}  // namespace

// The delay is fixed here, whereas failure is looked up only at delivery.
void Resources::later(const std::string& name, std::function<void(bool)> finish) {
  const auto delay = state->delays.find(name);
  state->requests.push_back({name, std::move(finish), delay == state->delays.end() ? 0 : delay->second});
}

void Resources::deliver() {
  // Taking the queue out first lets `finish` add requests without disturbing this loop; they wait
  // for the next call.
  auto requests = std::exchange(state->requests, {});
  for (auto& request : requests) {
    // A delay of 2 puts the request back twice and finishes it in the third call.
    if (request.frames-- > 0) {
      state->requests.push_back(std::move(request));
      continue;
    }
    const bool fails = state->failing.contains(request.name);
    guarded([&] { request.finish(fails); }, [&] { return "resource " + request.name; });
  }
}

void Resources::delay(const std::string& name, int frames) { state->delays[name] = frames; }
void Resources::fail(const std::string& name) { state->failing.insert(name); }

}  // namespace engine
