#pragma once

#include <string>
#include <vector>

namespace engine {

// The project's layers: one numbering for what cameras draw and what physics queries hit.
class Layers {
 public:
  // The default mask of queries: all layers but number 2, "Ignore Raycast".
  static constexpr unsigned kAllButIgnored = ~(1u << 2);
  static constexpr unsigned kAll = ~0u;

  static int number(const std::string& name);  // -1, and an error in the log, for an unknown name
  static std::string name(int layer);
  static unsigned mask(const std::vector<std::string>& names);  // unknown names add nothing
};

}  // namespace engine
