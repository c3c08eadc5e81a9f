/*
 * Keeps the running tweens in one shared list and moves them on once per call of `advance`. A
 * `Tween` holds just an id, and its calls look the run up by that id, so they do nothing once the
 * run has ended. Cancelling and completing merely mark a run; `advance` removes the marked ones
 * and those whose owner is gone after its loop.
 */
#include "engine/motion/Tween.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// Sums of frame times are a little off: 15 frames of 0.02 s have to complete a tween of 0.3 s.
constexpr double kTolerance = 1e-5;

struct Run {
  int id;
  Ref<SceneObject> owner;
  std::function<void(float)> apply;
  std::function<void()> onStep;
  std::function<void()> onComplete;
  double duration;
  double elapsed = 0;
  Ease ease = Ease::Linear;
  bool thereAndBack = false;
  bool paused = false;
  bool ended = false;

  bool lives() const { return !ended && owner; }
  void step(double seconds);
  float place() const;

  template <class Call, class... Arguments>
  void tell(const Call& call, Arguments... arguments) {
    // The label tests the owner, because a callback may have destroyed it by the time the label is
    // needed.
    if (call) guarded([&] { call(arguments...); }, [&] { return "tween of " + (owner ? owner->path() : "a dead object"); });
  }
};

// A finished run stays in the list until the phase is over, since callbacks may start new ones meanwhile.
struct State {
  // Held by pointer, so a run stays in place when a callback starts a tween and the vector grows
  // during its step.
  std::vector<std::unique_ptr<Run>> runs;  // sorted by id
  int lastId = 0;
};
Static<State> state;

float Run::place() const {
  if (!thereAndBack) return eased(ease, static_cast<float>(elapsed / duration));
  const double ways = elapsed / duration;
  // The second way counts down: with a duration of 2 and 3 seconds elapsed, `ways` is 1.5 and the
  // place is 0.5.
  return eased(ease, static_cast<float>(ways <= 1 ? ways : 2 - ways));
}

void Run::step(double seconds) {
  elapsed += seconds;
  const bool arrived = elapsed + kTolerance >= duration;
  // Keeps the time within one round trip. A duration of 0 is left out, since the remainder would
  // not be a number.
  if (thereAndBack && duration > 0) elapsed = std::fmod(elapsed, 2 * duration);
  // Passes exactly 1 at the end whatever the easing yields or the time overshoots, and avoids
  // dividing by a duration of 0.
  tell(apply, duration <= 0 || (arrived && !thereAndBack) ? 1.0f : place());
  if (lives()) tell(onStep);
  // The callbacks above may have paused or cancelled the tween or destroyed its owner. A tween
  // paused on arrival completes at its first step after `resume`.
  if (!arrived || thereAndBack || paused || !lives()) return;
  // Marked before the completion runs, so that inside it the tween already counts as ended.
  ended = true;
  tell(onComplete);
}

Run* find(int id) {
  auto& runs = state->runs;
  // The binary search relies on ids that grow with each start and on runs being appended.
  const auto found = std::lower_bound(runs.begin(), runs.end(), id, [](auto& run, int wanted) { return run->id < wanted; });
  return found != runs.end() && (*found)->id == id && (*found)->lives() ? found->get() : nullptr;
}

}  // namespace

bool Tween::isRunning() const { return find(id_) != nullptr; }

Tween& Tween::ease(Ease ease) {
  if (auto* run = find(id_)) run->ease = ease;
  return *this;
}

Tween& Tween::thereAndBack() {
  if (auto* run = find(id_)) run->thereAndBack = true;
  return *this;
}

Tween& Tween::onStep(std::function<void()> call) {
  if (auto* run = find(id_)) run->onStep = std::move(call);
  return *this;
}

Tween& Tween::onComplete(std::function<void()> call) {
  if (auto* run = find(id_)) run->onComplete = std::move(call);
  return *this;
}

void Tween::cancel() {
  if (auto* run = find(id_)) run->ended = true;
}

void Tween::pause() {
  if (auto* run = find(id_)) run->paused = true;
}

void Tween::resume() {
  if (auto* run = find(id_)) run->paused = false;
}

Tween Tweens::start(Ref<SceneObject> owner, float duration, std::function<void(float)> apply) {
  const int id = ++state->lastId;
  state->runs.push_back(std::make_unique<Run>(Run{id, owner, std::move(apply), {}, {}, duration}));
  return Tween(id);
}

void Tweens::cancel(const Ref<SceneObject>& owner, Tween tween) {
  if (auto* run = find(tween.id()); run && run->owner == owner) run->ended = true;
}

void Tweens::cancelAll(const Ref<SceneObject>& owner) {
  // Marks the runs instead of erasing them, since a callback may call this while `advance` walks
  // the list.
  for (auto& run : state->runs)
    if (run->owner == owner) run->ended = true;
}

std::size_t Tweens::count() {
  return std::count_if(state->runs.begin(), state->runs.end(), [](auto& run) { return run->lives(); });
}

void Tweens::advance() {
  auto& runs = state->runs;
  const auto already = runs.size();  // tweens that a callback starts take their first step in the next frame
  const double seconds = Time::delta();
  // Goes by index, as a callback may make the vector grow. `lives` is asked right before each
  // step, because an earlier run may have ended this one.
  for (std::size_t i = 0; i < already; ++i)
    if (runs[i]->lives() && !runs[i]->paused) runs[i]->step(seconds);
  std::erase_if(runs, [](auto& run) { return !run->lives(); });
}

}  // namespace engine
