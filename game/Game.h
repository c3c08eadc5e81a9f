#pragma once

#include <string>

namespace nibbets {

// The whole game on top of a fresh engine: makes all its classes known, then opens a scene with everything that is
// always there. `scene` "": the maker's logo, which leads to the start screen.
void startGame(const std::string& scene = "");

}  // namespace nibbets
