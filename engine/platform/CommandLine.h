#pragma once

#include <string>
#include <vector>

namespace engine {

// Prepares settings, folders and the log file; call it before anything else of the engine. The command line may say
// "--set name=value" (see Settings.h), "--folder path" for the place of all files that the game writes, and the deep
// link that opens the game, such as "nibbets://house". Returns the arguments that are left.
std::vector<std::string> readCommandLine(const std::vector<std::string>& arguments);

}  // namespace engine
