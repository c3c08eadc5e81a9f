#pragma once

namespace nibbets {

// Makes the doors into the mini-games known to scene files and tables.
void registerMinigames();

}  // namespace nibbets
