#pragma once

#include <string>

namespace nibbets {

// Makes all classes of the game known to scene files and tables.
void registerGame();

// The whole game on top of a fresh engine: opens a scene with everything that is
// always there. `scene` "": the maker's logo, which leads to the start screen.
void startGame(const std::string& scene = "");

}  // namespace nibbets
