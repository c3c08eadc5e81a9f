#pragma once

#include <string>
#include <typeindex>

namespace nibbets {

// Traces the decisions of creatures and stories. Only those of priority HIGH are written to the log.
class TraceLogging {
 public:
  enum class LogPrio { LOW = 0, HIGH = 1 };
  static void Log(LogPrio level, std::type_index sender, const std::string& message);
};

}  // namespace nibbets
