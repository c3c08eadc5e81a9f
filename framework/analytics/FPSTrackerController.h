#pragma once

#include <memory>

#include "framework/Prelude.h"

namespace nibbets {

class IFPSTrackerListener {
 public:
  virtual ~IFPSTrackerListener() = default;
  virtual bool CanSendEvent() = 0;
  virtual void Track(int second, int totalFps, int minuteFps) = 0;
};

// Counts frames and reports their average rate at every full minute of play.
class FPSTrackerController {
 public:
  static void Init();
  static void Update();
  static void SetFpsTracker(std::shared_ptr<IFPSTrackerListener> tracker);  // only the first tracker is kept

 private:
  static inline Static<double> total_time, last_minute_time;
  static inline Static<std::int64_t> total_frames, last_minute_frames, minutes_passed;
  static inline Static<std::shared_ptr<IFPSTrackerListener>> fps_tracker;
};

}  // namespace nibbets
