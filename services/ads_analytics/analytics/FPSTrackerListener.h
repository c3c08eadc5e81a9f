#pragma once

#include "framework/analytics/FPSTrackerController.h"

namespace nibbets {

// Reports the frame rate at the marks of play time that the pulse service asks for.
class FPSTrackerListener : public IFPSTrackerListener {
 public:
  static void Register();  // at load time
  bool CanSendEvent() override { return currently_tracked_index < tracked_on.size(); }
  void Track(int second, int totalFps, int minuteFps) override;

 private:
  void LoadMarks();
  std::vector<int> tracked_on;  // in seconds
  std::size_t currently_tracked_index = 0;
};

}  // namespace nibbets
