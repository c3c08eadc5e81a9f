/*
 * Runs the client from the request for the configuration to the posting of events. onCreated asks
 * for the configuration, and OnConfigLoaded stores it, waits for the A/B test and the install
 * source, and then opens the way for sending. Until that moment TryTrackEvent puts events into a
 * cache; afterwards they go straight to SendEvent, and the cache is emptied once by
 * TrySendCachedEvents. Both ways lead through CanSendEvent, Populate and Post, in this order,
 * since Populate and Post read values that exist only once the configuration is there.
 */
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

#include "engine/input/Input.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/text/NumberText.h"
#include "engine/text/TextTools.h"
#include "framework/ConsoleListener.h"
#include "framework/SplitText.h"
#include "framework/TimeUtils.h"
#include "framework/configuration/ABTesting.h"
#include "framework/configuration/AppConfig.h"
#include "framework/device/KivoTools.h"
#include "framework/saving/SavedData.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/pulse/KivoPulseGate.h"
#include "services/ads_analytics/pulse/KivoPulseLog.h"
#include "services/ads_analytics/pulse/KivoPulsePackageVersions.h"
#include "services/ads_analytics/pulse/KivoPulseUser.h"

namespace nibbets {
namespace {

constexpr const char* kConfigPath = "/api/v1/config";
constexpr double kLongestPost = 60;  // seconds; without a limit, requests would pile up while the service is silent

// Logs faults of the client itself as errors. As an exception, the fault would be reported to the service and could
// cause the next fault.
template <class Work>
void OwnWork(Work work) {
  try {
    work();
  } catch (const std::exception& error) {
    Log::error(std::string("KivoPulseWrapper: ") + error.what());
  }
}

}  // namespace

void KivoPulseWrapper::Register() {
  Log::listen([](const LogRecord& record) {
    // The message stands before the stack trace, so the later cuts, which shorten the text, take
    // from the trace first.
    if (record.type == LogType::Exception) TrackException(record.text + "\n" + record.stackTrace, Scenes::active());
  });
  KivoTools::onReceivedANR.add([](const std::string&) { TrackANR(); });
}

// ---- Its life

void KivoPulseWrapper::onCreated() {
  // A second component stops here, before it can request the configuration again.
  if (!instance.claim(this, Duplicate::RemoveComponent)) return;
  // Leaves a mark in the saved game instead of tracking at once. The mark outlives this run, so a
  // later start can still track the event if no result was reported before the game ended.
  if (*SavedData::first_run && !settings().pulse.empty()) {
    SavedData::SetInt(FIRST_OPEN_DUE_KEY, 1);
    SavedData::Save();
  }
  LoadConfig();
}

void KivoPulseWrapper::onStarted() {
  SDKDebug::InitDebugService(SDKDebug::ServiceName::KivoPulse);
  // Subscribes before the request, which may be answered at once.
  KivoTools::onReceivedInstallReferer.add(this, &KivoPulseWrapper::OnReceivedInstallReferrer);
  if (KivoTools::instance) KivoTools::instance->RequestInstallReferer();
  if (SavedData::HasKey(FIRST_OPEN_DUE_KEY)) TrackFirstOpen();
  TrackAppOpen();
  ConsoleListener::AddPage("KivoPulse", "qa/DebugConsole_ContentKivoPulse");
}

void KivoPulseWrapper::TrackFirstOpen() {
  // The result is ignored on purpose: a refusal removes the mark just as a success does. An event
  // that drops out of the full cache reports no result, so its mark stays for the next start.
  TryTrackEvent(EVENT_NAME_FIRST_OPEN, {}, EventType::defaultEvent, [](SendResult) {
    SavedData::DeleteKey(FIRST_OPEN_DUE_KEY);
    SavedData::Save();
  });
}

void KivoPulseWrapper::OnReceivedInstallReferrer(const InstallRefererData& referrer) {
  // One answer is enough, so the subscription ends with the first.
  KivoTools::onReceivedInstallReferer.remove(this, &KivoPulseWrapper::OnReceivedInstallReferrer);
  if (!referrer.source.value_or("").empty()) *installSource = referrer;
  // Set even when the answer names no source. OnConfigLoaded waits for this flag, and without it
  // the client would keep caching events.
  installSourceLoaded = true;
}

void KivoPulseWrapper::onFrame() {
  *timer += TimeUtils::capped_unscaled_delta_time();
  if (!sessionStartTracked) OwnWork([this] { TryTrackSessionStart(); });
}

// A session counts as started only after some taps and some seconds, as the service's configuration says.
void KivoPulseWrapper::TryTrackSessionStart() {
  // Taps count from the first frame, also while the configuration is still on its way. This adds
  // at most one per frame.
  if (Input::isPointerPressed()) ++clickCount;
  const auto* event = IsInitialized() ? GetConfigForEvent(EVENT_NAME_SESSION_START) : nullptr;
  // Both conditions must hold. With the defaults of 3 taps and 5 seconds, three taps within 2
  // seconds still wait until the timer reaches 5.
  if (!event || clickCount < event->GetInt("minClicks", 3) || *timer < event->GetFloat("minSessionLength", 5)) return;
  sessionStartTracked = true;
  TrackSessionStart();
}

void KivoPulseWrapper::onPaused(bool paused) {
  // Reports when the game goes to the background, not when it returns. A pause while an
  // advertisement is showing is left out.
  if (paused && AdServices::state() != AdServices::STATE_SHOWING_AD) TrackGameplayTime(*SavedData::total_play_time, *timer);
}

// ---- What the service wants

void KivoPulseWrapper::LoadConfig() {
  // Without an address no configuration comes, so the client stays uninitialized and its events
  // remain in the limited cache.
  if (settings().pulse.empty()) return;
  const auto address = settings().pulse + kConfigPath + "?app_id=" + *AppConfig::app_id + "&platform=" + *AppConfig::platform_name;
  KivoPulseLog::Info("KivoPulseWrapper::LoadConfig(string) - Config Link\n" + address);
  // The address is captured by value, because the answer may arrive after this method has
  // returned.
  Http::send(HttpRequest::get(address), [address](const HttpAnswer& answer) { OnConfigAnswer(address, answer); });
}

void KivoPulseWrapper::OnConfigAnswer(const std::string& address, const HttpAnswer& answer) {
  if (answer.result != HttpResult::Success)
    return KivoPulseLog::Error("KivoPulseWrapper::LoadConfig(string) - Could not download config\n" + answer.text());
  try {
    OnConfigLoaded(fromJson<KivoPulseConfig>(Json::parse(answer.text())));
    TrackKivopulseConfigLoaded(address, static_cast<int>(*realtimeOffset * 1000));
  } catch (const std::exception& error) {
    KivoPulseLog::Error(std::string("KivoPulseWrapper::LoadConfig(string) - ") + error.what());
  }
}

// Takes the configuration by value: the coroutine pauses below and must own what it works with.
Async<> KivoPulseWrapper::OnConfigLoaded(KivoPulseConfig loaded) {
  const std::string place = "KivoPulseWrapper::OnConfigLoaded(KivoPulseConfig) - ";
  if (!loaded.IsValid()) {
    KivoPulseLog::Error(place + "Config is null");
    co_return;
  }
  // The configuration is stored before the first wait, so a second answer is turned away even
  // while the first is still being worked on.
  if (*config) {
    KivoPulseLog::Error(place + "Config is not null, package is already initialized!");
    co_return;
  }
  *config = std::move(loaded);
  (*config)->UpdateEventThrottling();
  userID = KivoPulseUser::GetUserPseudoId();
  userEventsPercentage = KivoPulseUser::GetUserEventsPercentage();
  while (ABTesting::state() == ABTesting::STATE_INITIALIZING) co_await milliseconds(100);
  // Must follow the wait above, since the test's ids are not settled while the test is
  // initializing.
  TakeABTest();
  realtimeOffset = Time::real();
  appVersion = GetVersionCode(settings().version);
  while (!*installSourceLoaded) co_await milliseconds(100);
  KivoPulseLog::Info(place + "Package initialized");
  // Comes after the waits, when the values that Populate reads are in place. Events tracked during
  // the waits still go to the cache.
  initialized = true;
  // Listeners run before the cache is emptied, so an event tracked by one of them is judged and
  // sent ahead of the waiting ones.
  onInitialized();
  OwnWork(TrySendCachedEvents);
}

void KivoPulseWrapper::TakeABTest() {
  // Otherwise both ids stay empty, which tells events without a test from those within one.
  if (ABTesting::state() != ABTesting::STATE_ENABLED || *ABTesting::test_id == 0) return;
  *abTestId = *ABTesting::test_id;
  *abTestVariantId = *ABTesting::variant_id;
}

std::int64_t KivoPulseWrapper::UserID() { return KivoPulseUser::GetUserPseudoId(); }
double KivoPulseWrapper::UserPercentage() { return KivoPulseUser::GetUserEventsPercentage(); }
// Keeps the returned value, not the argument, so that memory and saved game agree: 1.7 is limited
// to 1 in both.
void KivoPulseWrapper::SetUserEventsPercentage(double value) { userEventsPercentage = KivoPulseUser::SetUserEventsPercentage(value); }

// "1.2.3" becomes 1002003. A number above a million already is such a code.
int KivoPulseWrapper::GetVersionCode(const std::string& version) {
  const auto parts = Split(version, '.');
  const int first = NumberText::tryParse<int>(parts[0]).value_or(0);
  // Must come before the count of parts, because a finished code such as "1002003" has just one
  // part.
  if (first > 1000000) return first;
  if (parts.size() != 3) return 0;
  // Fills up to three digits, so "2.0.14" gives "2", "000" and "014", together 2000014. The
  // minimum keeps the subtraction from wrapping around when a part is longer than three
  // characters; such a part stays as it is.
  const auto padded = [](const std::string& part) { return std::string(3 - std::min<std::size_t>(3, part.size()), '0') + part; };
  // A part that is no number, or a result too large for an int, gives 0.
  return NumberText::tryParse<int>(parts[0] + padded(parts[1]) + padded(parts[2])).value_or(0);
}

// ---- Sending

void KivoPulseWrapper::TryTrackEvent(const std::string& name, KivoPulseEvent::Parameters parameters, EventType type, ResultCallback resultCallback) {
  OwnWork([&] {
    // The time is taken now, so an event that waits in the cache keeps the moment at which it
    // happened.
    KivoPulseEvent event{name, std::move(parameters), type, std::move(resultCallback), ClientTime()};
    const auto place = "KivoPulseWrapper::TryTrackEvent(KivoPulseEvent) - " + name;
    if (IsInitialized()) {
      KivoPulseLog::Info(place + ", Sending instantly");
      return SendEvent(std::move(event));
    }
    KivoPulseLog::Info(place + ", Adding to cache and will be sent later.");
    cachedEvents->push_back(std::move(event));
    // Beyond MOST_CACHED_EVENTS the oldest event gives way, so the cache stays bounded if no
    // configuration comes.
    if (cachedEvents->size() > MOST_CACHED_EVENTS) cachedEvents->pop_front();
  });
}

// More than a question: a positive answer lowers the event's counters, so ask once per event. A
// refusal is reported to the callback here, while success is left to the caller.
bool KivoPulseWrapper::CanSendEvent(const KivoPulseEvent& event) {
  const auto result = KivoPulseGate::Judge(event, **config, *userEventsPercentage, ClientTime());
  if (result != SendResult::Success) event.InvokeResultAction(result);
  return result == SendResult::Success;
}

void KivoPulseWrapper::SendEvent(KivoPulseEvent event) {
  if (!CanSendEvent(event)) return;
  Populate(event);
  // Reported before the request goes out, so success means that the event was permitted, whatever
  // the service answers.
  event.InvokeResultAction(SendResult::Success);
  KivoPulseLog::Info("KivoPulseWrapper::SendEvent(KivoPulseEvent) - " + event.eventName + ", event sent.");
  Post({event});
}

// Sends the events that were kept until the configuration came. The newest ones are judged first, so that they get what
// the limits allow; the order of sending is the order in which they happened.
void KivoPulseWrapper::TrySendCachedEvents() {
  // Empties the cache first, so that nothing a callback does can change the list while it is
  // walked.
  auto waiting = std::exchange(*cachedEvents, {});
  std::vector<KivoPulseEvent> events;
  // With a limit of two and the events A, B and C, the loop takes C and B and refuses A; the
  // reversal below then gives B, C.
  for (auto event = waiting.rbegin(); event != waiting.rend(); ++event) {
    if (!CanSendEvent(*event)) continue;
    Populate(*event);
    events.push_back(std::move(*event));
  }
  std::reverse(events.begin(), events.end());
  KivoPulseLog::Info("KivoPulseWrapper::TrySendCachedEvents() - sending " + std::to_string(events.size()) + " events");
  if (events.empty()) return;
  for (auto& event : events) event.InvokeResultAction(SendResult::Success);
  Post(events);
}

void KivoPulseWrapper::Populate(KivoPulseEvent& event) {
  if (event.eventName == EVENT_NAME_EXCEPTION) CutStackTrace(event);
  // The event's time is in seconds and the timestamp in milliseconds: 2.5 seconds add 2500.
  event.timeStamp = (*config)->timestamp + static_cast<std::int64_t>(event.realtimeSinceStartup * 1000);
  event.userID = *userID;
  event.sessionNumber = *SavedData::session_num;
  event.appID = *AppConfig::app_id;
  event.appVersionCode = *appVersion;
  event.country = (*config)->country;
  event.platform = (*config)->platformId;
  event.majorVersion = KivoPulsePackageVersions::GetMajorVersion();
  event.minorVersion = KivoPulsePackageVersions::GetMinorVersion();
  event.SetInstallSourceData(*installSource);
  event.abTestId = *abTestId;
  event.abTestVariantId = *abTestVariantId;
}

// Cuts the stack trace when the event is sent, because the length comes with the configuration.
void KivoPulseWrapper::CutStackTrace(KivoPulseEvent& event) {
  const auto* eventConfig = GetConfigForEvent(EVENT_NAME_EXCEPTION);
  int length = eventConfig ? eventConfig->GetInt("stacktrace_size", STACK_TRACE_LENGTH_LIMIT) : STACK_TRACE_LENGTH_LIMIT;
  // A length outside the range falls back to the default and is not clipped: 20000 gives 128,
  // while 0 is allowed and empties the text. The check also keeps negative numbers away from the
  // cast below, which would turn them into huge lengths.
  if (length < 0 || length > LONGEST_STACK_TRACE) length = STACK_TRACE_LENGTH_LIMIT;
  for (auto& [key, value] : event.eventParameters)
    if (key == "e") value = TextTools::cut16(value, static_cast<std::size_t>(length));
}

// Two events give {"records": [{"value":A},{"value":B}]}, where A and B are the events' own JSON.
// The schema goes in front if the configuration names one.
std::string KivoPulseWrapper::GeneratePostParam(const std::vector<KivoPulseEvent>& events) {
  std::string body = "{";
  if (*config && !(*config)->value_schema.empty()) body += "\"value_schema\": " + Json((*config)->value_schema).dump() + ",";
  body += "\"records\": [";
  for (std::size_t i = 0; i < events.size(); ++i) body += (i > 0 ? ",{\"value\":" : "{\"value\":") + events[i].ToJson() + "}";
  return body + "]}";
}

// Needs a stored configuration, since the endpoint is read from it without a check. The answer is
// logged and has no other effect.
void KivoPulseWrapper::Post(const std::vector<KivoPulseEvent>& events) {
  auto request = HttpRequest::post((*config)->trackingEndpoint, GeneratePostParam(events), {{"Content-Type", "application/json"}});
  request.timeLimit = kLongestPost;
  KivoPulseLog::Request("KivoPulseWrapper::RequestAsync(String)\n" + request.body);
  Http::send(std::move(request),
             [](const HttpAnswer& answer) { KivoPulseLog::Info("KivoPulseWrapper::RequestAsync(String) Response:\n" + answer.text()); });
}

}  // namespace nibbets
