/*
 * Keeps a record of the living coroutine frames and resumes waiting ones from deliver(): first
 * those for the next frame, then those whose real time has come. Each resume looks the frame up in
 * `frames` to learn whether it still exists and whether its owner lives.
 */
#include "engine/core/Async.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"

namespace engine {
namespace {

struct Timed {
  double time;
  std::coroutine_handle<> frame;
};
struct Owner {
  bool bound = false;
  Ref<const Mortal> owner;
};
struct State {
  std::map<void*, Owner> frames;  // all coroutines that have not ended
  std::vector<std::coroutine_handle<>> nextFrame;
  std::vector<Timed> timed;
};
Static<State> state;

}  // namespace

void AsyncFrames::started(std::coroutine_handle<> frame) { state->frames[frame.address()]; }
void AsyncFrames::ended(std::coroutine_handle<> frame) { state->frames.erase(frame.address()); }

void AsyncFrames::bind(std::coroutine_handle<> frame, Ref<const Mortal> owner) { state->frames[frame.address()] = {true, owner}; }

void AsyncFrames::resume(std::coroutine_handle<> frame) {
  const auto known = state->frames.find(frame.address());
  // A Signal may still hold the handle of a frame that endAll has destroyed; resuming that would
  // be undefined behaviour.
  if (known == state->frames.end()) return;
  if (known->second.bound && !known->second.owner)
    frame.destroy();
  else
    frame.resume();
}

void AsyncFrames::resumeNextFrame(std::coroutine_handle<> frame) { state->nextFrame.push_back(frame); }

void AsyncFrames::resumeAtRealTime(std::coroutine_handle<> frame, double time) {
  auto& timed = state->timed;
  const auto place = std::upper_bound(timed.begin(), timed.end(), time, [](double t, const Timed& other) { return t < other.time; });
  timed.insert(place, {time, frame});
}

double AsyncFrames::realTime() { return Time::real(); }

void AsyncFrames::deliver() {
  // The list is taken out first: a coroutine that waits for yet another frame enters the new list
  // and runs in the next call.
  for (auto frame : std::exchange(state->nextFrame, {})) resume(frame);
  std::vector<Timed> due;
  auto& timed = state->timed;
  const auto end = std::find_if(timed.begin(), timed.end(), [](const Timed& t) { return t.time > Time::real(); });
  // Copied out, as a resumed coroutine may insert into `timed`.
  due.assign(timed.begin(), end);
  timed.erase(timed.begin(), end);
  for (auto& entry : due) resume(entry.frame);
}

// Destroying a frame runs its promise's destructor, which erases the entry through ended(), so the
// loop takes begin() anew each time.
void AsyncFrames::endAll() {
  while (!state->frames.empty()) std::coroutine_handle<>::from_address(state->frames.begin()->first).destroy();
  state->nextFrame.clear();
  state->timed.clear();
}

void AsyncFrames::reportUnheard(std::exception_ptr error) {
  guarded([&] { std::rethrow_exception(error); }, [] { return "an asynchronous function that nobody waited for"; });
}

}  // namespace engine
