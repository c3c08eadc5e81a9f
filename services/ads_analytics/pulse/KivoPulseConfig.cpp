/*
 * Maps the service's configuration to fields, finds the settings of an event by name and blocks
 * events that come too often. The throttling limits arrive once for the whole configuration, and
 * UpdateEventThrottling copies them into each event. That must happen after the lists are filled
 * and before UpdateThrottling counts, since a threshold left at zero blocks on the first call.
 */
#include "services/ads_analytics/pulse/KivoPulseConfig.h"

#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/MathUtils.h"
#include "services/ads_analytics/pulse/KivoPulseLog.h"

namespace nibbets {

void EventConfig::KeyValue::describe(Type<KeyValue>& type) { type.field("k", &KeyValue::k).field("v", &KeyValue::v); }

void EventConfig::describe(Type<EventConfig>& type) {
  type.field("ev", &EventConfig::ev)
      .field("en", &EventConfig::en)
      .field("mts", &EventConfig::mts)
      .field("mp", &EventConfig::mp)
      .field("p", &EventConfig::p)
      .field("pr", &EventConfig::pr);
}

void KivoPulseConfig::describe(Type<KivoPulseConfig>& type) {
  type.field("country", &KivoPulseConfig::country)
      .field("trackingEndpoint", &KivoPulseConfig::trackingEndpoint)
      .field("defaultEventsEnabled", &KivoPulseConfig::defaultEventsEnabled)
      .field("customEventsEnabled", &KivoPulseConfig::customEventsEnabled)
      .field("maxSessionLength", &KivoPulseConfig::maxSessionLength)
      .field("value_schema", &KivoPulseConfig::value_schema)
      .field("platformId", &KivoPulseConfig::platformId)
      .field("timestamp", &KivoPulseConfig::timestamp)
      .field("eventThrottlingEnabled", &KivoPulseConfig::eventThrottlingEnabled)
      .field("eventThrottlingWindow", &KivoPulseConfig::eventThrottlingWindow)
      .field("eventThrottlingThreshold", &KivoPulseConfig::eventThrottlingThreshold)
      .field("defaultEvents", &KivoPulseConfig::defaultEvents)
      .field("customEvents", &KivoPulseConfig::customEvents);
}

// Searches the parameters in order, so the first of several equal keys wins.
std::string EventConfig::GetString(const std::string& key, const std::string& otherwise) const {
  if (pr)
    for (auto& parameter : *pr)
      if (parameter.k == key) return parameter.v;
  return otherwise;
}

// A missing key and a text that is not a number both lead to the fallback.
int EventConfig::GetInt(const std::string& key, int otherwise) const { return NumberText::tryParse<int>(GetString(key, "")).value_or(otherwise); }
float EventConfig::GetFloat(const std::string& key, float otherwise) const { return MathUtils::ParseFloat(GetString(key, ""), otherwise); }

// The fallback serves only a missing key. A key that is there with another text, such as "yes",
// gives false even if the fallback is true.
bool EventConfig::GetBool(const std::string& key, bool otherwise) const {
  const auto text = TextTools::lower(GetString(key, otherwise ? "true" : "false"));
  return text == "true" || text == "t" || text == "1";
}

// Counts the events within a sliding window. With a window of 10 and a threshold of 3, events at
// 0, 4 and 9 block the event at 9; with 0, 4 and 11 the first has dropped out by 11, and two
// remain.
void EventConfig::UpdateThrottling(double eventTime, double now) {
  lastEvents.push_back(eventTime);
  while (!lastEvents.empty() && lastEvents.front() + eventThrottlingWindow < now) lastEvents.pop_front();
  // The size is compared as a signed number; otherwise a negative threshold would turn into a huge
  // one and never block.
  if (static_cast<std::int64_t>(lastEvents.size()) < eventThrottlingThreshold) return;
  // Changes the configuration entry itself, so the block lasts as long as this entry is in use.
  en = false;
  eventThrottlingReached = true;
  KivoPulseLog::Info("EventConfig::UpdateThrottling(KivoPulseEvent) - " + ev + " is banned for this session!");
}

// Default events are searched before custom ones, so they win when names are equal. The pointer
// leads into the list and is valid only until that list is changed or replaced.
EventConfig* KivoPulseConfig::Find(const std::string& name) {
  for (auto* events : {&defaultEvents, &customEvents})
    if (*events)
      for (auto& event : **events)
        if (event.ev == name) return &event;
  return nullptr;
}

void KivoPulseConfig::UpdateEventThrottling() {
  // When throttling is off, the events keep the values they have.
  if (!eventThrottlingEnabled) return;
  for (auto* events : {&defaultEvents, &customEvents}) {
    if (!*events) continue;
    for (auto& event : **events) {
      event.eventThrottlingEnabled = true;
      event.eventThrottlingWindow = eventThrottlingWindow;
      event.eventThrottlingThreshold = eventThrottlingThreshold;
    }
  }
}

}  // namespace nibbets
