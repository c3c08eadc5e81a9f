#pragma once

namespace nibbets {

// Registers the component and enum types of all mini-games, so that scene files can use them.
void registerMinigames();

}  // namespace nibbets
