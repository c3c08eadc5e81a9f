#pragma once

#include <string>

#include "engine/core/Log.h"
#include "engine/text/DateTime.h"

namespace nibbets {

// A line of the log as testers see it, with its scene and time.
struct DebugLog {
  std::string sceneName;
  engine::DateTime time;
  std::string logString;
  std::string stackTrace;
  engine::LogType type = engine::LogType::Log;
};

}  // namespace nibbets
