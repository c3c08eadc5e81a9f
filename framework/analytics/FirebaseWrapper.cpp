/*
 * Sends events to Firebase, or holds them back until it is ready. Initialize checks the
 * dependencies, waits for the configuration, decides whether collection is allowed and then
 * releases what was held: first the events in saved data, then those in memory. Early events from
 * LogEvent wait in memory and are lost if the game ends, while those from LogEventOnce wait in
 * saved data. The methods for advertisements build names and parameters and go through these two.
 */
#include "framework/analytics/FirebaseWrapper.h"

#include "engine/sdk/firebase/Firebase.h"
#include "engine/text/NumberText.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/analytics/ImpressionData.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {
namespace {

bool IsOneOf(int count, std::initializer_list<int> milestones) { return std::find(milestones.begin(), milestones.end(), count) != milestones.end(); }

}  // namespace

void FirebaseWrapper::onStarted() {
  object->surviveSceneChanges();
  Log::info("Initializing Firebase Analytics");
  Initialize();
}

Async<> FirebaseWrapper::Initialize() {
  const auto status = co_await Firebase::current().checkDependencies();
  if (status != Firebase::Status::Available) {
    Log::error("Could not resolve all Firebase dependencies: UnavailableOther");
    co_return;
  }
  if (*firebase_initialized) co_return;
  while (AppConfig::state() != AppConfig::STATE_LOADED) co_await milliseconds(TASK_DELAY_TIME);
  // This is asked once, after the configuration has loaded; LogEvent relies on the stored answer
  // from then on.
  analytics_enabled = GoogleAnalytics::CanSendEvent();
  Firebase::current().setCollectionEnabled(*analytics_enabled);
  Log::info("Firebase Analytics initialized");
  // This must be set before the held events are released, because until then LogEvent would only
  // put them into the queue.
  firebase_initialized = true;
  LogSavedOnceEvents();
  for (auto& event : std::exchange(*waiting, {})) LogEvent(event.name, event.parameters);
}

void FirebaseWrapper::LogEvent(const std::string& name, Json parameters) {
  if (*firebase_initialized) {
    // Once the client has started with analytics switched off, events are dropped and not queued.
    if (*analytics_enabled) Firebase::current().logEvent(name, parameters);
    return;
  }
  if (waiting->size() >= MOST_WAITING_EVENTS) waiting->erase(waiting->begin());
  waiting->push_back({name, std::move(parameters)});
}

void FirebaseWrapper::LogEventOnce(const std::string& name, Json parameters) {
  if (*firebase_initialized) return LogEvent(name, std::move(parameters));
  // The stored list is read, extended and written back as a whole, so earlier waiting events are
  // kept.
  auto events = SavedOnceEvents();
  events.add(Json::object().set("name", name).set("parameters", std::move(parameters)));
  SavedData::SetString(ONCE_EVENTS_KEY, events.dump());
}

Json FirebaseWrapper::SavedOnceEvents() {
  const auto saved = SavedData::GetString(ONCE_EVENTS_KEY);
  if (saved.empty()) return Json::array();
  // Text that cannot be parsed and JSON that is not an array both lead to the warning and an empty
  // list, so damaged data does not stop the start.
  try {
    auto events = Json::parse(saved);
    if (events.isArray()) return events;
  } catch (const Json::Error&) {
  }
  Log::warning("FirebaseWrapper: the saved events are damaged and lost: " + saved);
  return Json::array();
}

void FirebaseWrapper::LogSavedOnceEvents() {
  if (SavedData::GetString(ONCE_EVENTS_KEY).empty()) return;
  const auto events = SavedOnceEvents();
  for (auto& event : events.items())
    if (const auto& name = event["name"].text(); !name.empty()) LogEvent(name, event["parameters"]);
  // The list is deleted only after its events were handed to LogEvent, and saved at once so that
  // the next start does not send them again.
  SavedData::DeleteKey(ONCE_EVENTS_KEY);
  SavedData::Save();
}

void FirebaseWrapper::TrackEvent(const std::string& category, const std::string& action, const std::string& label, double value) {
  LogEvent(CUSTOM_EVENT_NAME, Json::object().set("category", category).set("action", action).set("label", label).set("value", value));
}

void FirebaseWrapper::TrackGenericEvent(const std::string& name) {
  if (*firebase_initialized) LogEvent(name);
}

void FirebaseWrapper::TrackAdImpressionEvent(const std::string& network, const std::string& adType, const std::string& count,
                                             const ImpressionData* data) {
  auto parameters = Json::object().set("ad_network", network).set("ad_type", adType).set("finished_count", count);
  // Without impression data the event carries only the network, the type and the count.
  if (data)
    parameters.set("ad_platform", data->ad_platform)
        .set("ad_source", data->ad_source)
        .set("ad_unit_name", data->ad_unit_name)
        .set("ad_format", data->ad_format)
        .set("currency", "USD")
        .set("revenue", data->value);
  LogEvent("ad_finished", parameters);
  TrackAdImpressionMilestoneEvents(count);
}

void FirebaseWrapper::TrackAdImpressionMilestoneEvents(const std::string& count) {
  // Only exact matches count: "20" logs "ad_finished_20", while "21" logs nothing.
  if (IsOneOf(NumberText::parse<int>(count), {10, 20, 30, 40, 50})) LogEventOnce("ad_finished_" + count);
}

void FirebaseWrapper::TrackAdImpressionDay(const std::string& day) { LogEvent("ad_impression_day", Json::object().set("day", day)); }

void FirebaseWrapper::TrackAdFirst24hImpressions(int days, const std::string& count) {
  // The eighth advertisement on day 0 logs "ad_finished_24h_8"; from day 1 on nothing is logged
  // here.
  if (days <= 0 && IsOneOf(NumberText::parse<int>(count), {2, 4, 6, 8, 10, 15, 20, 25})) LogEventOnce("ad_finished_24h_" + count);
}

}  // namespace nibbets
