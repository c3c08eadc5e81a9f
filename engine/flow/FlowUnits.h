#pragma once

#include <string>
#include <typeindex>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// The list of all units that a graph may use.
class FlowUnits {
 public:
  struct Entry {
    const TypeInfo* type;
    std::string category, title, subtitle;
  };

  // Units are listed with the title that their class gives them: `type.attribute("unit", {{"category", "Story
  // Time/Flow"}, {"title", "Delay Action"}})`.
  static std::vector<Entry> all();
  static const TypeInfo* find(const std::string& title);
  // False only when no value of the one type can ever be converted to the other.
  static bool canConnect(std::type_index from, std::type_index to);
};

void registerFlowTypes();

}  // namespace engine
