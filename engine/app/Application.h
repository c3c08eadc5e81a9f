#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

// What a game is made of: content/game.json lists its scenes and names the objects that are always there.
struct GameSettings {
  std::vector<std::string> scenes;  // the first one opens the game
  std::string bootstrap;            // a template whose objects survive scene changes

  static GameSettings read();
};

// Brings a game to its first scene: load-time hooks, data assets, the objects that are always there, the scene.
class Application {
 public:
  // `scene` "": the first one of the list.
  static void start(const GameSettings& settings, const std::string& scene = "");

  // For whoever has put other saved files into the player's folders: the game stands still after this frame, so that its
  // last picture can be read for so many seconds, and then starts from its first scene as if the program had been closed
  // and opened. Nothing that the old game still saves reaches those files.
  static void startAnew(double seconds);
  // Whoever runs the frames has to go on with a new engine.
  static bool startsAnew();

  static void install();
};

}  // namespace engine
