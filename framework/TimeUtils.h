#pragma once

namespace nibbets {

// Frame times for services that must never see a frame of 0 seconds, nor one of half a minute after a long stop.
class TimeUtils {
 public:
  static float capped_unscaled_delta_time();  // up to the engine's longest frame
  static float unscaled_delta_time();         // up to what the configuration allows
};

}  // namespace nibbets
