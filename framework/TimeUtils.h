#pragma once

namespace nibbets {

// Frame times for services: never 0, and never so long as after the game was stopped for a while.
class TimeUtils {
 public:
  static float capped_unscaled_delta_time();  // at most the engine's longest frame
  static float unscaled_delta_time();         // at most the limit in the configuration
};

}  // namespace nibbets
