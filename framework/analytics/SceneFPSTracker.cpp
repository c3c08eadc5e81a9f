/*
 * Counts frames over a window of about ten seconds and reports the average for the current
 * location. `StartMeasuring` waits out a delay, `BeginMeasuring` opens the window unless the
 * location has a saved key, `onFrame` adds up frames and time, and `StopMeasuring` evaluates and
 * resets them. The result goes either to the on-screen text or to the pulse service, and only the
 * latter marks the location as done.
 */
#include "framework/analytics/SceneFPSTracker.h"

#include "engine/scene/Scenes.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "engine/ui/Canvas.h"
#include "framework/ConsoleListener.h"
#include "framework/TimeUtils.h"
#include "framework/analytics/KivoPulseListener.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void SceneFPSTracker::describe(Type<SceneFPSTracker>& type) {
  type.field("autoStart", &SceneFPSTracker::autoStart).field("locationName", &SceneFPSTracker::locationName);
}

void SceneFPSTracker::onCreated() {
  if (!instance.claim(this, Duplicate::RemoveComponent)) Log::warning("Found another SceneFPSTracker instance, destroying this script...");
}

void SceneFPSTracker::onStarted() {
  if (autoStart) StartMeasuring();
}

std::string SceneFPSTracker::GetTrackingLocation() const {
  // The name is worked out anew at each call. With "default", in whatever case or surrounding
  // spaces, the result therefore belongs to the scene that is active when the window ends.
  return TextTools::lower(TextTools::trimmed(locationName)) == "default" ? Scenes::active() : locationName;
}

bool SceneFPSTracker::IsAlreadyTracked() const { return SavedData::HasKey(GetFormattedSaveKey()); }

void SceneFPSTracker::StartMeasuring(float customDelay) {
  after(customDelay, [this] { BeginMeasuring(); });
}

void SceneFPSTracker::StartMeasuring(float customDelay, const std::string& customLocation) {
  // The location changes at once, not after the delay, so it also applies to a window that is
  // already open.
  locationName = customLocation;
  StartMeasuring(customDelay);
}

void SceneFPSTracker::BeginMeasuring() {
  if (IsAlreadyTracked()) return Log::info("FPS already tracked in '" + GetTrackingLocation() + "'");
  Log::info("Started measuring FPS for '" + GetTrackingLocation() + "'");
  measuringInProgress = true;
}

void SceneFPSTracker::StopMeasuring(bool shouldTrack) {
  if (!measuringInProgress) return;
  // Must come before the reset, because the average is computed from the counters cleared below.
  if (shouldTrack) TryTrackEvent();
  measuringInProgress = false;
  framesElapsed = 0;
  measureTime = 0;
}

// The frame in which a measurement ends already counts for the next measurement.
void SceneFPSTracker::onFrame() {
  if (!measuringInProgress) return;
  if (measureTime >= DEFAULT_MEASURE_DURATION) StopMeasuring(true);
  ++framesElapsed;
  measureTime += TimeUtils::capped_unscaled_delta_time();
}

void SceneFPSTracker::TryTrackEvent() {
  // Stopping before any time was counted would otherwise divide by zero.
  if (measureTime <= 0) return;
  // 605 frames in 10 seconds give 60.5, which rounds to the even 60, while 595 frames give 59.5
  // and also round to 60.
  const int average = static_cast<int>(NumberText::roundToEven(static_cast<float>(framesElapsed) / measureTime));
  // While the console is open the average is only shown and no key is saved, so the location can
  // be measured again.
  if (ConsoleListener::IsOpen()) return TrackConsole(average);
  if (IsAlreadyTracked()) return Log::info("FPS already tracked in '" + GetTrackingLocation() + "'. This should never happen.");
  TrackAnalytics(average);
}

void SceneFPSTracker::TrackConsole(int average) {
  if (!debugText) CreateDebugText();
  const auto text = TextTools::format("'{0}' average FPS: {1}. Measure duration: {2}s.", {GetTrackingLocation(), average, DEFAULT_MEASURE_DURATION});
  debugText->setText(text);
  debugText->object->setActive(true);
  Log::info(text);
  // The text is hidden and not destroyed, so that the next result can reuse it.
  after(DEFAULT_TEXT_SHOW_DURATION, [this] { debugText->object->setActive(false); });
}

void SceneFPSTracker::TrackAnalytics(int average) {
  KivoPulseListener::TrackLocationFPS(GetTrackingLocation(), average);
  // Only the presence of this key is tested; the value 1 has no meaning of its own.
  SavedData::SetInt(GetFormattedSaveKey(), 1);
  Log::info("FPS tracked successfully for '" + GetTrackingLocation() + "'");
}

void SceneFPSTracker::CreateDebugText() {
  const auto container = SceneObject::create("FPS measure container");
  container->add<Canvas>();
  debugText = SceneObject::create("Text", container->transform)->add<Label>();
  auto& rect = debugText->rect();
  rect.setAnchors({1, 1}, {1, 1});
  rect.setAnchoredPosition({-230, -200});
  debugText->setFontSize(30);
  debugText->setBold(true);
  debugText->setWraps(false);
  // Keeps the text from catching touches meant for what lies beneath it.
  debugText->receivesHits = false;
}

}  // namespace nibbets
