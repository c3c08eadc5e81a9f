/*
 * Turns the raw arguments into settings, folders and a launch link, and hands back what it does
 * not recognise.
 */
#include "engine/platform/CommandLine.h"

#include "engine/core/Log.h"
#include "engine/data/Content.h"
#include "engine/files/Files.h"
#include "engine/platform/DeepLinks.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"

namespace engine {

std::vector<std::string> readCommandLine(const std::vector<std::string>& arguments) {
  settings().read(Files::join(Content::folder(), "settings.json"));
  std::vector<std::string> left;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const auto& argument = arguments[i];
    // A `--set` or `--folder` in last place has no value to take, so it ends up among the returned
    // arguments.
    const bool hasNext = i + 1 < arguments.size();
    if (argument == "--set" && hasNext)
      settings().set(arguments[++i]);
    else if (argument == "--folder" && hasNext)
      Folders::moveTo(arguments[++i]);
    else if (!argument.starts_with('-') && argument.find("://") != std::string::npos)
      DeepLinks::setLaunchAddress(argument);
    else
      left.push_back(argument);
  }
  // The log opens after the loop because `--folder` changes what caches() returns.
  Log::toFile(Files::join(Folders::caches(), "log.txt"));
  return left;
}

}  // namespace engine
