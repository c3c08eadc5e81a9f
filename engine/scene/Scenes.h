#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/data/Json.h"

namespace engine {

// A scene that is being loaded. Its progress rises to 0.9 and waits there until `mayActivate` is true.
class SceneLoad {
 public:
  std::string scene;
  bool mayActivate = true;
  int priority = 0;
  Event<> completed;

  float progress() const { return progress_; }
  bool isDone() const { return done_; }

 private:
  friend class Scenes;
  Json content_;
  float progress_ = 0;
  bool done_ = false;
};

// The scenes of the game, one of which is active; objects that survive scene changes live beside it.
class Scenes {
 public:
  static inline StaticEvent<std::string> unloaded;
  static inline StaticEvent<std::string, std::string> activeChanged;  // old ("" for the first one), new

  static void setList(std::vector<std::string> names);
  static const std::vector<std::string>& list();
  static const std::string& active();

  // Loads the scene in the next frames; the present scene stays until then. An unknown name is logged, and the load
  // completes with the present scene left in place.
  static std::shared_ptr<SceneLoad> load(const std::string& name);
  static std::shared_ptr<SceneLoad> load(int index);

  // Opens the scene within the call: for the first scene of the run, and for tests.
  static void open(const std::string& name);
  static void open(const std::string& name, const Json& content);
  // Makes objects that exist before the first scene, whichever that is, and survive all scene changes.
  static void openBootstrap(const std::string& templateName);

  // For tests: loading this scene takes so many frames more.
  static void delay(const std::string& name, int frames);
  static void deliver();  // for the frame loop
};

}  // namespace engine
