#include "services/ads_analytics/analytics/FPSTrackerListener.h"

#include "engine/text/NumberText.h"
#include "framework/SplitText.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {

void FPSTrackerListener::Register() {
  const auto listener = std::make_shared<FPSTrackerListener>();
  KivoPulseWrapper::onInitialized.add([listener] { listener->LoadMarks(); });
  FPSTrackerController::SetFpsTracker(listener);
}

void FPSTrackerListener::LoadMarks() {
  const auto* event = KivoPulseWrapper::GetConfigForEvent(KivoPulseWrapper::EVENT_NAME_FPS);
  if (!event) return;
  for (auto& piece : Split(event->GetString("tracked_on", ""), ';'))
    if (const auto second = NumberText::tryParse<int>(piece)) tracked_on.push_back(*second);
}

// Reports the frame rate when the next mark of play time is reached. Each report uses up one mark only, even if several
// have passed.
void FPSTrackerListener::Track(int second, int totalFps, int minuteFps) {
  if (!CanSendEvent() || second < tracked_on[currently_tracked_index]) return;
  ++currently_tracked_index;
  KivoPulseWrapper::TrackFPS(second, totalFps, minuteFps);
}

}  // namespace nibbets
