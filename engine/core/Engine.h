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

// Runs the game: one frame after the other, each in the same order. The parts of the engine hang themselves into its
// phases; engine/Modules.cpp lists them.
class Engine {
 public:
  Engine();
  ~Engine();
  Engine(const Engine&) = delete;

  // Modules and load-time hooks use these while the engine is set up.
  static void on(Phase phase, std::function<void()> step);
  static void onPhysicsStep(std::function<void()> step);
  // Runs once, before data assets and the first scene, ordered by `place`: log capture first.
  static void onLoad(int place, const std::string& name, std::function<void()> hook);
  static void onEnd(std::function<void()> step);  // after all objects have ended
  // In place of a frame while an advertisement covers the game: its own view lives here.
  static void onSuspendedFrame(std::function<void()> step);
  // Just before the game hears that it stops (true), or goes on.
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

  // Tells pause and quit and ends all objects; the destructor does it when nobody did before.
  void end();

 private:
  static void installModules();  // in engine/Modules.cpp, which knows them all
  void stepPhysics();
  bool ended_ = false;
};

}  // namespace engine
