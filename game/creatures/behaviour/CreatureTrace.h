#pragma once

#include "game/creatures/Animal.h"
#include "services/ads_analytics/analytics/TraceLogging.h"

namespace nibbets {

// One step in what a creature decides or does, for whoever looks into why it did that. Its key comes first.
inline void TraceCreature(const Animal& animal, const std::string& step) {
  TraceLogging::Log(TraceLogging::LogPrio::LOW, typeid(Animal), animal.animalKey + step);
}
inline const char* TraceWord(bool value) { return value ? "True" : "False"; }

}  // namespace nibbets
