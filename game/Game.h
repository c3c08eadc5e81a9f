#pragma once

#include <string>

namespace nibbets {

// Makes all classes of the game known to scene files and tables.
void registerGame();

// Starts the whole game on a new engine and opens `scene`. Without a scene, the game opens with the maker's logo, which leads to
// the start screen.
void startGame(const std::string& scene = "");

}  // namespace nibbets
