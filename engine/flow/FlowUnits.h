#pragma once

#include <string>
#include <typeindex>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// The menu of all units that a graph may use.
class FlowUnits {
 public:
  struct Entry {
    const TypeInfo* type;
    std::string category, title, subtitle;
  };

  // A unit's class says under which title graphs know it:
  // `type.attribute("unit", {{"category", "Story Time/Flow"}, {"title", "Delay Action"}})`.
  static std::vector<Entry> all();
  static const TypeInfo* find(const std::string& title);
  // False only when it is certain that no value of the one type can be seen as the other.
  static bool canConnect(std::type_index from, std::type_index to);
};

void registerFlowTypes();

}  // namespace engine
