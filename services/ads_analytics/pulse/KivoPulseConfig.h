#pragma once

#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "framework/Prelude.h"

namespace nibbets {

// Whether and how often the pulse service wants to hear of one event, and what this session has already sent of it.
struct EventConfig {
  struct KeyValue {
    std::string k, v;
    static void describe(Type<KeyValue>& type);
  };

  std::string ev;
  bool en = false;
  int mts = 0;   // most times a session; negative for no limit
  int mp = 0;    // most parameters; negative for no limit
  double p = 0;  // the event is sent only by installations whose sampling value is below this
  std::optional<std::vector<KeyValue>> pr;

  int leftEvents = -1;  // -1 until the first event is sent
  bool eventThrottlingEnabled = false;
  bool eventThrottlingReached = false;
  double eventThrottlingWindow = 0;
  int eventThrottlingThreshold = 0;
  std::deque<double> lastEvents;

  std::string GetString(const std::string& key, const std::string& otherwise) const;
  int GetInt(const std::string& key, int otherwise) const;
  float GetFloat(const std::string& key, float otherwise) const;
  bool GetBool(const std::string& key, bool otherwise) const;

  // Blocks the event for the rest of the session when it comes too often; the present one is still sent.
  void UpdateThrottling(double eventTime, double now);

  static void describe(Type<EventConfig>& type);
};

// The configuration that the pulse service sends. The names of the fields are the service's own.
struct KivoPulseConfig {
  std::string country;
  std::string trackingEndpoint;
  bool defaultEventsEnabled = false;
  bool customEventsEnabled = false;
  double maxSessionLength = 0;
  std::string value_schema;
  int platformId = 0;
  std::int64_t timestamp = 0;  // the service's clock, in milliseconds
  bool eventThrottlingEnabled = false;
  int eventThrottlingWindow = 0;
  int eventThrottlingThreshold = 0;
  std::optional<std::vector<EventConfig>> defaultEvents, customEvents;

  bool IsValid() const { return defaultEvents && !trackingEndpoint.empty(); }
  EventConfig* Find(const std::string& name);
  void UpdateEventThrottling();

  static void describe(Type<KivoPulseConfig>& type);
};

}  // namespace nibbets
