#pragma once

namespace nibbets {

// Registers the rows and pages of the testers' own tab for scene files.
void registerCheats();

}  // namespace nibbets
