#pragma once

#include <string>

namespace nibbets {

// Calls a tracking address and does not wait for an answer.
class StatsTracker {
 public:
  static void CallUrl(std::string url);
};

}  // namespace nibbets
