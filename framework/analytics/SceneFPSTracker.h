/*
 * Declares a component that either starts by itself through `autoStart` or is started by other
 * code with a delay and a location. The counters are valid only while `measuringInProgress` is
 * set.
 */
#pragma once

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// Measures the frame rate at each place of the game, once for each installation.
class SceneFPSTracker : public Component {
 public:
  static inline Single<SceneFPSTracker> instance;
  static constexpr float DEFAULT_DELAY = 5, DEFAULT_MEASURE_DURATION = 10, DEFAULT_TEXT_SHOW_DURATION = 10;

  bool autoStart = true;
  std::string locationName = "default";  // the active scene's name

  void StartMeasuring(float customDelay = DEFAULT_DELAY);
  void StartMeasuring(float customDelay, const std::string& customLocation);
  void StopMeasuring(bool shouldTrack);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<SceneFPSTracker>& type);

 private:
  std::string GetTrackingLocation() const;
  // The location is part of the key, so each place is remembered separately, for example `tracked
  // FPS_Menu`. Changing the prefix would make all places count as not yet measured.
  std::string GetFormattedSaveKey() const { return "tracked FPS_" + GetTrackingLocation(); }
  bool IsAlreadyTracked() const;
  void BeginMeasuring();
  void TryTrackEvent();
  void TrackConsole(int average);
  void TrackAnalytics(int average);
  void CreateDebugText();

  int framesElapsed = 0;
  float measureTime = 0;
  bool measuringInProgress = false;
  // Empty until the first result is shown with the console open.
  Ref<Label> debugText;
};

}  // namespace nibbets
