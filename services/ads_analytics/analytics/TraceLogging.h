#pragma once

#include <string>
#include <typeindex>

namespace nibbets {

// Traces of what creatures and stories decide. Only the high ones reach the log, so that the many low ones cost nothing.
class TraceLogging {
 public:
  enum class LogPrio { LOW = 0, HIGH = 1 };
  static void Log(LogPrio level, std::type_index sender, const std::string& message);
};

}  // namespace nibbets
