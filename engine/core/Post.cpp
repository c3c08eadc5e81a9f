/*
 * Holds functions for the main thread in two places: a mailbox with a mutex, which any thread may
 * fill, and a list of delays sorted by end time, which has no lock. Both deliveries take the due
 * functions out before running them, so a function may post or delay again, and what it adds waits
 * for the next delivery. A throw is logged and the others still run.
 */
#include "engine/core/Post.h"

#include <algorithm>
#include <mutex>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"

namespace engine {
namespace {

using Functions = std::vector<std::function<void()>>;

// Not a Static, because other threads may post a function while all Statics are being reset.
class Mailbox : Resettable {
 public:
  void put(std::function<void()> function) {
    std::lock_guard lock(mutex_);
    functions_.push_back(std::move(function));
  }
  Functions take() {
    std::lock_guard lock(mutex_);
    return std::exchange(functions_, {});
  }

 private:
  void reset() override { take(); }
  std::mutex mutex_;
  Functions functions_;
};
Mailbox posted;

struct Delay {
  double end;
  std::function<void()> function;
};
Static<std::vector<Delay>> delays;

}  // namespace

void post(std::function<void()> function) { posted.put(std::move(function)); }

void delay(double seconds, std::function<void()> function) {
  const double end = Time::real() + std::max(seconds, 0.0);
  // Searching for the first later end puts equal ends behind each other, so they run in the order
  // of the calls.
  const auto place = std::upper_bound(delays->begin(), delays->end(), end, [](double e, const Delay& d) { return e < d.end; });
  delays->insert(place, {end, std::move(function)});
}

void deliverPosted() {
  for (auto& function : posted.take()) guarded(function, [] { return "posted function"; });
}

void deliverExpiredDelays(double realTime) {
  constexpr double tolerance = 1e-9;  // `realTime` is a sum of frame times, which may end just below `d.end`
  // The list is sorted, so everything before the first unexpired delay is due.
  const auto end = std::find_if(delays->begin(), delays->end(), [&](const Delay& d) { return d.end > realTime + tolerance; });
  std::vector<Delay> expired(std::make_move_iterator(delays->begin()), std::make_move_iterator(end));
  delays->erase(delays->begin(), end);
  for (auto& delay : expired) guarded(delay.function, [] { return "delayed function"; });
}

}  // namespace engine
