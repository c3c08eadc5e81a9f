#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

// The steps of a frame, in their order. `Deliver` is where everything arrives that came from outside: messages,
// posted functions, waits in real time, finished background work, and new scenes.
enum class Phase {
  Input,
  Deliver,
  Agents,  // navigation, just before the frame hooks
  Tweens,  // after frame hooks and routines
  Animators,
  Skeletons,
  Particles,
  Layout,  // after the late hooks
  Visibility,
  Cameras,
  Present,  // after the routines that wait for the end of the frame
  Count
};

// Runs the game: one frame after the other, each in the same order. The parts of the engine add their steps to its
// phases; engine/Modules.cpp lists them.
class Engine {
 public:
  Engine();
  ~Engine();
  Engine(const Engine&) = delete;

  // Modules and load-time hooks use these while the engine is set up.
  static void on(Phase phase, std::function<void()> step);
  static void onPhysicsStep(std::function<void()> step);
  // The hook runs once, before data assets and the first scene are loaded. Hooks with a lower `place` run earlier: log
  // capture comes first.
  static void onLoad(int place, const std::string& name, std::function<void()> hook);
  static void onEnd(std::function<void()> step);  // after all objects have ended
  // The step runs in place of a frame while an advertisement covers the game, so that the advertisement's own view goes
  // on.
  static void onSuspendedFrame(std::function<void()> step);
  // The step runs just before the game is told that it pauses (true) or goes on (false).
  static void onPause(std::function<void(bool)> step);

  static void runLoadHooks();
  void frame(double seconds);

  // What the system tells the application.
  static void setPaused(bool paused, const std::string& reason);
  static bool isPaused();
  static void quit();  // at the end of this frame
  static bool isQuitting();

  // Full-screen advertisements stop the game as on a device: no frames and no game time, while real time runs on.
  static void suspend();
  static void resume();
  static bool isSuspended();

  // Tells the game that it pauses and quits, then ends all objects. The destructor does this if `end` was not called
  // before.
  void end();

 private:
  static void installModules();  // defined in engine/Modules.cpp
  void stepPhysics();
  bool ended_ = false;
};

}  // namespace engine
