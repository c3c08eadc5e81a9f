#pragma once

#include <string>

#include "engine/java/JavaStandIn.h"

namespace engine {

// Stands in for the maker's library of own advertisements, which has none here: every load is answered "no fill", and
// what can be asked for is empty.
class HouseAds {
 public:
  static void addTo(StandInJava& java, const std::string& className);
};

}  // namespace engine
