/*
 * Drives the game frame by frame. Steps and hooks are collected in the lists of `state`; frame()
 * runs the phases in a fixed order, with world hooks, routines and physics steps between them, and
 * buries destroyed objects last. While a pause reason or a suspension holds, a frame only advances
 * real time, delivers the queued log and, if there is no pause reason, runs the steps for
 * suspended frames. The destructor ends the objects before it runs the end steps.
 */
#include "engine/core/Engine.h"

#include <algorithm>
#include <set>

#include "engine/core/Log.h"
#include "engine/core/Routine.h"
#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

struct LoadHook {
  int place;
  std::string name;
  std::function<void()> hook;
};

struct State {
  std::vector<std::function<void()>> phases[static_cast<int>(Phase::Count)];
  std::vector<std::function<void()>> physics;
  std::vector<std::function<void()>> ends;
  std::vector<std::function<void()>> suspendedFrames;
  std::vector<std::function<void(bool)>> pauses;
  std::vector<LoadHook> loadHooks;
  std::set<std::string> pauseReasons;
  double physicsTime = 0;
  bool quitting = false;
  bool suspended = false;
};
Static<State> state;

void run(Phase phase) {
  for (auto& step : state->phases[static_cast<int>(phase)]) guarded(step, [] { return "engine phase"; });
}

void tellPaused(bool paused) {
  for (auto& step : state->pauses) guarded([&] { step(paused); }, [] { return "engine pause"; });
  World::current().tellPaused(paused);
}

}  // namespace

Engine::Engine() {
  Resettable::resetAll();
  Log::reset();
  installModules();
}

Engine::~Engine() {
  end();
  for (auto& step : state->ends) guarded(step, [] { return "engine end"; });
  Resettable::resetAll();
}

void Engine::on(Phase phase, std::function<void()> step) { state->phases[static_cast<int>(phase)].push_back(std::move(step)); }
void Engine::onPhysicsStep(std::function<void()> step) { state->physics.push_back(std::move(step)); }
void Engine::onEnd(std::function<void()> step) { state->ends.push_back(std::move(step)); }
void Engine::onSuspendedFrame(std::function<void()> step) { state->suspendedFrames.push_back(std::move(step)); }
void Engine::onPause(std::function<void(bool)> step) { state->pauses.push_back(std::move(step)); }

void Engine::onLoad(int place, const std::string& name, std::function<void()> hook) { state->loadHooks.push_back({place, name, std::move(hook)}); }

void Engine::runLoadHooks() {
  // Taking the list out leaves `loadHooks` empty: a hook that is added while these run waits for
  // the next call and does not disturb this loop.
  auto hooks = std::exchange(state->loadHooks, {});
  // Hooks with equal places keep the order in which they were added.
  std::stable_sort(hooks.begin(), hooks.end(), [](auto& a, auto& b) { return a.place < b.place; });
  for (auto& hook : hooks) guarded(hook.hook, [&] { return "load-time hook " + hook.name; });
}

void Engine::frame(double seconds) {
  if (isPaused() || isSuspended()) {
    Time::advanceReal(seconds);
    Log::deliverQueued();
    if (!isPaused())
      for (auto& step : state->suspendedFrames) guarded(step, [] { return "suspended frame"; });
    return;
  }
  auto& world = World::current();
  Time::beginFrame(seconds);
  Time::advanceReal(seconds);
  Log::deliverQueued();
  run(Phase::Input);
  run(Phase::Deliver);
  world.runStarted();
  stepPhysics();
  world.runStarted();
  run(Phase::Agents);
  world.run(Hook::Frame);
  Routines::wake(WakeUp::Routines);
  run(Phase::Tweens);
  run(Phase::Animators);
  run(Phase::Skeletons);
  run(Phase::Particles);
  world.run(Hook::Late);
  run(Phase::Layout);
  run(Phase::Visibility);
  run(Phase::Cameras);
  Routines::wake(WakeUp::EndOfFrame);
  run(Phase::Present);
  world.buryDestroyed();
}

void Engine::stepPhysics() {
  state->physicsTime += Time::delta();
  constexpr double tolerance = 1e-6;  // frame times are single precision: with this, 50 frames of 0.02 s make 50 steps
  // With a step of 0.02 s, a frame of 0.05 s makes two steps and leaves 0.01 s for the next frame.
  // The tolerance can leave `physicsTime` just below zero, which the next frame makes up for.
  while (state->physicsTime + tolerance >= Time::kPhysicsStep) {
    state->physicsTime -= Time::kPhysicsStep;
    World::current().run(Hook::Physics);
    for (auto& step : state->physics) guarded(step, [] { return "physics"; });
    Routines::wake(WakeUp::PhysicsStep);
  }
}

void Engine::setPaused(bool paused, const std::string& reason) {
  const bool before = isPaused();
  if (paused)
    state->pauseReasons.insert(reason);
  else
    state->pauseReasons.erase(reason);
  // The reasons form a set: with two of them, taking one away changes nothing, and a reason that
  // was given twice is lifted by one call.
  if (isPaused() != before) tellPaused(!before);
}

bool Engine::isPaused() { return !state->pauseReasons.empty(); }
void Engine::quit() { state->quitting = true; }
bool Engine::isQuitting() { return state->quitting; }

void Engine::suspend() {
  if (state->suspended) return;
  state->suspended = true;
  if (!isPaused()) tellPaused(true);
}

void Engine::resume() {
  if (!state->suspended) return;
  state->suspended = false;
  // A pause reason that is still there keeps the game stopped, so it is not told that it goes on.
  if (!isPaused()) tellPaused(false);
}

bool Engine::isSuspended() { return state->suspended; }

void Engine::end() {
  if (ended_) return;
  // Set first, so that the destructor's call after an explicit one does nothing.
  ended_ = true;
  auto& world = World::current();
  if (!isPaused() && !isSuspended()) tellPaused(true);
  world.tellQuit();
  world.endAll();
}

}  // namespace engine
