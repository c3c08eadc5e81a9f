#pragma once

#include <string>
#include <vector>

namespace engine {

// Gets the surroundings of the running game ready, before anything else of it: settings, folders and the log file. The
// command line may say "--set name=value" (see Settings.h), "--folder path" for the place of all files that the game
// writes, and the deep link it is opened with, such as "nibbets://house". Returns the arguments that are left.
std::vector<std::string> readCommandLine(const std::vector<std::string>& arguments);

}  // namespace engine
