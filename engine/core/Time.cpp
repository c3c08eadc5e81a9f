/*
 * Holds the clock's totals in one resettable state, which beginFrame moves on by a frame and the
 * getters read. Real time stands apart: advanceReal alone adds to it.
 */
#include "engine/core/Time.h"

#include <algorithm>
#include <chrono>

#include "engine/core/Static.h"

namespace engine {
namespace {

struct State {
  float delta = 0;
  float unscaledDelta = 0;
  float maximumDelta = 1.0f / 3;
  float scale = 1;
  double game = 0;
  double unscaled = 0;
  double real = 0;
  std::int64_t frames = 0;
  std::function<std::int64_t()> device;
};
Static<State> state;

}  // namespace

float Time::delta() { return state->delta; }
float Time::unscaledDelta() { return state->unscaledDelta; }
float Time::maximumDelta() { return state->maximumDelta; }
void Time::setMaximumDelta(float seconds) { state->maximumDelta = std::max(seconds, 0.0f); }
double Time::game() { return state->game; }
double Time::unscaled() { return state->unscaled; }
double Time::real() { return state->real; }
std::int64_t Time::frameCount() { return state->frames; }
float Time::scale() { return state->scale; }
void Time::setScale(float scale) { state->scale = std::max(scale, 0.0f); }

std::int64_t Time::unixMilliseconds() {
  // A device source replaces the system clock entirely until the state is reset, which empties it.
  if (state->device) return state->device();
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

void Time::beginFrame(double seconds) {
  auto& s = *state;
  s.unscaledDelta = static_cast<float>(std::max(seconds, 0.0));
  // The cap comes before the scale: with the default maximum of 1/3 and a scale of 0.5, a frame of
  // 2 seconds gives a delta of about 0.167, while the unscaled delta stays 2.
  s.delta = std::min(s.unscaledDelta, s.maximumDelta) * s.scale;
  s.game += s.delta;
  s.unscaled += s.unscaledDelta;
  ++s.frames;
}

void Time::advanceReal(double seconds) { state->real += std::max(seconds, 0.0); }
void Time::setDeviceClock(std::function<std::int64_t()> unixMilliseconds) { state->device = std::move(unixMilliseconds); }

}  // namespace engine
