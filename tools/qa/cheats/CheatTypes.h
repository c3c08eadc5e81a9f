#pragma once

namespace nibbets {

// Makes the testers' own tab of the game known.
void registerCheats();

}  // namespace nibbets
