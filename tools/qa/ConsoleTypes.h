#pragma once

namespace nibbets {

// Makes the testers' console known to scene files. It hears what is logged from before the first scene on.
void registerConsole();

}  // namespace nibbets
