#pragma once

#include "game/creatures/Animal.h"
#include "services/ads_analytics/analytics/TraceLogging.h"

namespace nibbets {

// Logs one step of what a creature decides or does, after its key, to find out later why it behaved as it did.
inline void TraceCreature(const Animal& animal, const std::string& step) {
  TraceLogging::Log(TraceLogging::LogPrio::LOW, typeid(Animal), animal.animalKey + step);
}
inline const char* TraceWord(bool value) { return value ? "True" : "False"; }

}  // namespace nibbets
