/*
 * Sums capped frame times and frame counts twice, once for the whole run and once since the last
 * report. When the total reaches the next full minute, both averages are taken and the short sums
 * start again from zero.
 */
#include "framework/analytics/FPSTrackerController.h"

#include "engine/text/NumberText.h"
#include "framework/TimeUtils.h"

namespace nibbets {
namespace {

constexpr double SECONDS_IN_MINUTE = 60;

// Halves go to the even number, so 59.5 and 60.5 both give 60.
int Average(std::int64_t frames, double seconds) { return static_cast<int>(NumberText::roundToEven(static_cast<double>(frames) / seconds)); }

}  // namespace

void FPSTrackerController::Init() {
  total_time = 0;
  last_minute_time = 0;
  total_frames = 0;
  last_minute_frames = 0;
}

void FPSTrackerController::SetFpsTracker(std::shared_ptr<IFPSTrackerListener> tracker) {
  if (!*fps_tracker) fps_tracker = std::move(tracker);
}

// Reports at most one minute a frame: after a frame that lasted several minutes, the next frames report the others.
void FPSTrackerController::Update() {
  const double delta = TimeUtils::unscaled_delta_time();
  *total_time += delta;
  *last_minute_time += delta;
  ++*total_frames;
  ++*last_minute_frames;
  // With one minute already reported, the next report is due at 120 seconds.
  if (*total_time < static_cast<double>(*minutes_passed + 1) * SECONDS_IN_MINUTE) return;
  ++*minutes_passed;
  const int total = Average(*total_frames, *total_time), minute = Average(*last_minute_frames, *last_minute_time);
  last_minute_time = 0;
  last_minute_frames = 0;
  // The minute is already counted here, so a report that the tracker declines is not made up
  // later.
  if (*fps_tracker && (*fps_tracker)->CanSendEvent()) (*fps_tracker)->Track(static_cast<int>(*minutes_passed * 60), total, minute);
}

}  // namespace nibbets
