/*
 * Writes messages of priority HIGH under the bare class name of their sender and drops the others.
 */
#include "services/ads_analytics/analytics/TraceLogging.h"

#include "engine/core/Log.h"
#include "engine/types/Type.h"

namespace nibbets {

void TraceLogging::Log(LogPrio level, std::type_index sender, const std::string& message) {
  if (level != LogPrio::HIGH) return;
  auto name = engine::plainName(sender);
  // Without a colon `rfind` gives npos, and npos + 1 wraps to 0, so the whole name is kept.
  name = name.substr(name.rfind(':') + 1);
  engine::Log::info("TRACE{HIGH} - " + name + ": " + message);
}

}  // namespace nibbets
