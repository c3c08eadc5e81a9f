#pragma once

namespace nibbets {

// Registers the testers' console for scene files, and starts to collect the log before the first scene.
void registerConsole();

}  // namespace nibbets
