#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

// The parts of a game that content/game.json names: its scenes, and the objects that exist in all of them.
struct GameSettings {
  std::vector<std::string> scenes;  // the first one opens the game
  std::string bootstrap;            // a template whose objects survive scene changes

  static GameSettings read();
};

// Brings a game to its first scene: runs the load-time hooks, reads the data assets, makes the objects that are always
// there, and opens the scene.
class Application {
 public:
  // The first scene of the list opens when `scene` is empty, or when there is no such scene.
  static void start(const GameSettings& settings, const std::string& scene = "");

  // Call this after the player's saved files were replaced. The game stands still after this frame, for so many
  // seconds, in which its last picture can be read; then it starts from its first scene as if the program had been
  // closed and opened. Nothing that the old game still saves reaches the new files.
  static void startAnew(double seconds);
  // True once the delay of `startAnew` is over: the caller must then end this engine and start a new one.
  static bool startsAnew();

  static void install();
};

}  // namespace engine
