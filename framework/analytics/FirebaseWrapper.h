#pragma once

#include "engine/core/Async.h"
#include "engine/data/Json.h"
#include "framework/Prelude.h"

namespace nibbets {

struct ImpressionData;

// Starts the analytics client once the configuration allows it, and sends it the game's events. Up to a thousand
// earlier events wait for the start; beyond that the oldest are dropped.
class FirebaseWrapper : public Component {
 public:
  static constexpr const char* CUSTOM_EVENT_NAME = "custom_event";
  static constexpr int TASK_DELAY_TIME = 1000;
  static constexpr std::size_t MOST_WAITING_EVENTS = 1000;

  static bool is_initialized() { return *firebase_initialized; }
  static void TrackEvent(const std::string& category, const std::string& action, const std::string& label, double value);
  static void TrackGenericEvent(const std::string& name);  // dropped before the client is ready
  static void TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count, const ImpressionData* data);
  static void TrackAdImpressionMilestoneEvents(const std::string& count);
  static void TrackAdImpressionDay(const std::string& day);
  static void TrackAdFirst24hImpressions(int days, const std::string& count);
  static void LogEvent(const std::string& name, Json parameters = Json::object());
  // For events that are sent once in the life of an installation. Until the client is ready the event waits in the
  // saved data, so it is sent even if the game ends before. The caller must note that the event was sent, and save.
  static void LogEventOnce(const std::string& name, Json parameters = Json::object());

  void onStarted() override;

 private:
  struct WaitingEvent {
    std::string name;
    Json parameters;
  };
  static constexpr const char* ONCE_EVENTS_KEY = "firebase_once_events";
  static Async<> Initialize();
  static Json SavedOnceEvents();
  static void LogSavedOnceEvents();
  static inline Static<bool> analytics_enabled;
  static inline Static<bool> firebase_initialized;
  static inline Static<std::vector<WaitingEvent>> waiting;
};

}  // namespace nibbets
