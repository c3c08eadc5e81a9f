/*
 * Keeps the state of the one advertisement and stops and resumes the engine around it. `show` only
 * records it, `endFrame` suspends the engine when that frame is done, and `close` resumes it and
 * posts the answer.
 */
#include "engine/ads/AdScreen.h"

#include <limits>

#include "engine/core/Engine.h"
#include "engine/core/Post.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"

namespace engine {
namespace {

constexpr double kNever = std::numeric_limits<double>::infinity();

struct State {
  bool up = false;
  std::string title;
  AdScreen::Closed closed;
  double end = kNever;
  bool completedAtEnd = false;
};
Static<State> state;
Static<int> shown;

}  // namespace

bool AdScreen::show(const std::string& title, Closed closed) {
  if (state->up) return false;
  *state = {true, title, std::move(closed)};
  ++*shown;
  return true;
}

bool AdScreen::isUp() { return state->up; }
const std::string& AdScreen::title() { return state->title; }
int AdScreen::number() { return *shown; }

void AdScreen::close(bool completed) {
  if (!state->up) return;
  // Takes the callback out before the state is cleared. As it is posted, it may show the next
  // advertisement itself.
  post([closed = std::move(state->closed), completed] { closed(completed); });
  *state = {};
  Engine::resume();
}

void AdScreen::closeAfter(double seconds, bool completed) {
  // Call this after `show`, which sets the end back to infinity, a time that `runTime` never
  // reaches.
  state->end = Time::real() + seconds;
  state->completedAtEnd = completed;
}

// Stops the game only here, so that the code that showed the advertisement can finish its frame.
void AdScreen::endFrame() {
  if (state->up) Engine::suspend();
}

void AdScreen::runTime() {
  if (state->up && Time::real() >= state->end) close(state->completedAtEnd);
}

}  // namespace engine
