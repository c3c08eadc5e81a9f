/*
 * Holds the state that the client's static methods share, and the calls through which the game
 * reports what happens. The Track methods end in TryTrackEvent, so they can be called before the
 * configuration has arrived. The component itself adds what needs a running game: the frames, the
 * pauses and the answer about the install source. Its private steps rely on an order: the
 * configuration is stored first, the user and version values follow, and the initialized flag
 * comes last.
 */
#pragma once

#include <deque>

#include "engine/core/Async.h"
#include "engine/net/Http.h"
#include "services/ads_analytics/pulse/KivoPulseConfig.h"
#include "services/ads_analytics/pulse/KivoPulseEvent.h"

namespace nibbets {

// The client of the maker's own pulse service. It asks the service which events it wants and keeps all events until the
// answer comes; from then on, it sends each permitted event at once. Nothing in the game waits for the client, and
// failed requests are not repeated.
class KivoPulseWrapper : public Component {
 public:
  // Applies to the parameters of custom events; the built-in ones are not cut to it.
  static constexpr std::size_t EVENT_FIELDS_LENGTH_LIMIT = 80;
  // Used when the configuration names no length for the stack trace, or one outside 0 to
  // LONGEST_STACK_TRACE.
  static constexpr int STACK_TRACE_LENGTH_LIMIT = 128;
  static constexpr int LONGEST_STACK_TRACE = 10000;  // upper limit for the length that the service asks for
  static constexpr std::size_t MOST_CACHED_EVENTS = 1000;
  static constexpr const char* DOUBLE_FORMAT_TEXT = "0.####################";

  // The names are also the keys by which the configuration is searched. An event whose name is not
  // found there is refused, so a name can't be changed on this side alone.
  static constexpr const char* EVENT_NAME_FIRST_OPEN = "first_open";
  static constexpr const char* EVENT_NAME_APP_OPEN = "app_open";
  static constexpr const char* EVENT_NAME_SESSION_START = "session_start";
  static constexpr const char* EVENT_NAME_AD_IMPRESSION = "ad_impression";
  static constexpr const char* EVENT_NAME_GAMEPLAY_TIME = "gameplay_time";
  static constexpr const char* EVENT_NAME_CONFIG_LOADED = "app_config";
  static constexpr const char* EVENT_NAME_FPS = "fps";
  static constexpr const char* EVENT_NAME_FPS_LOCATION = "fps_location";
  static constexpr const char* EVENT_NAME_EXCEPTION = "crash";
  static constexpr const char* EVENT_NAME_ANR = "anr";
  static constexpr const char* EVENT_NAME_AD_LOADED = "ad_load";
  static constexpr const char* EVENT_NAME_KIVOPULSE_CONFIG = "kivopulse_config";
  static constexpr const char* EVENT_NAME_PAGE_VIEW = "page_view";

  using ResultCallback = std::function<void(SendResult)>;

  static inline Single<KivoPulseWrapper> instance;
  // Raised once the client is initialized, just before the cached events are sent.
  static inline StaticEvent<> onInitialized;

  static void Register();  // at load time

  static bool IsInitialized() { return *initialized; }
  static std::int64_t UserID();
  static double UserPercentage();
  static void SetUserEventsPercentage(double value);
  // Null until a valid configuration is accepted. It can be there while IsInitialized is still
  // false, because the client may yet be waiting for the A/B test or the install source.
  static const KivoPulseConfig* Config() { return *config ? &**config : nullptr; }
  static const EventConfig* GetConfigForEvent(const std::string& name) { return *config ? (*config)->Find(name) : nullptr; }

  // The callback gets the gate's result, possibly much later if the event is cached first, so it
  // must not refer to anything short-lived.
  static void TryTrackEvent(const std::string& name, KivoPulseEvent::Parameters parameters = {}, EventType type = EventType::defaultEvent,
                            ResultCallback resultCallback = {});

  static void TrackFirstOpen();
  static void TrackAppOpen() { TryTrackEvent(EVENT_NAME_APP_OPEN); }
  static void TrackSessionStart() { TryTrackEvent(EVENT_NAME_SESSION_START); }
  static void TrackANR() { TryTrackEvent(EVENT_NAME_ANR); }
  static void TrackGameplayTime(double totalPlayTime, double currentSessionTime);
  static void TrackException(const std::string& text, const std::string& scene);
  static void TrackKivopulseConfigLoaded(const std::string& url, int milliseconds);
  static void TrackConfigLoaded(const std::string& source, int milliseconds);
  static void TrackFPS(int seconds, int totalFps, int minuteFps);
  static void TrackLocationFPS(const std::string& location, int fps);
  static void TrackPageView(const std::string& label, std::optional<int> seconds);
  static void TrackAdLoaded(int loadTime, bool loaded, const std::string& reason, int attempt, const std::string& network, const std::string& format);
  static void TrackAdImpression(const std::string& network, const std::string& format, int count, const std::string& location);
  static void TrackAdImpression(const std::string& network, const std::string& source, const std::string& format, int count,
                                const std::string& location, double revenue, const std::string& currency);
  static void TrackCustomEvent(const std::string& name, const std::string& category, const std::string& action, const std::string& label,
                               std::optional<double> value, ResultCallback resultCallback);

  static std::string GeneratePostParam(const std::vector<KivoPulseEvent>& events);
  static int GetVersionCode(const std::string& version);

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onPaused(bool paused) override;

 private:
  // Saved until the service has got the event of a new player, or has said that it does not want it.
  static constexpr const char* FIRST_OPEN_DUE_KEY = "kivo_pulse_first_open_due";
  static void LoadConfig();
  static void OnConfigAnswer(const std::string& address, const HttpAnswer& answer);
  static Async<> OnConfigLoaded(KivoPulseConfig loaded);
  static void TakeABTest();
  // Seconds since realtimeOffset was taken: with the offset at 12.5 and the real time at 20, this
  // gives 7.5.
  static double ClientTime() { return Time::real() - *realtimeOffset; }
  static bool CanSendEvent(const KivoPulseEvent& event);
  static void SendEvent(KivoPulseEvent event);
  static void TrySendCachedEvents();
  // Needs the configuration and the values that OnConfigLoaded fills in; call it only for events
  // that have passed CanSendEvent.
  static void Populate(KivoPulseEvent& event);
  static void CutStackTrace(KivoPulseEvent& event);
  static void Post(const std::vector<KivoPulseEvent>& events);
  static void AddEventParameter(KivoPulseEvent::Parameters& parameters, const std::string& name, const std::string& key, const std::string& value);
  void OnReceivedInstallReferrer(const InstallRefererData& referrer);
  void TryTrackSessionStart();

  // Filled once and not replaced afterwards, but its counters change as events are judged.
  static inline Static<std::optional<KivoPulseConfig>> config;
  static inline Static<bool> initialized;
  // Kept apart from installSource, which stays empty when the answer names no source. This flag
  // tells "no source" from "no answer yet".
  static inline Static<bool> installSourceLoaded;
  static inline Static<std::optional<InstallRefererData>> installSource;
  static inline Static<std::int64_t> userID;
  // A copy of the saved value, so that judging an event need not read the saved game.
  // SetUserEventsPercentage changes both.
  static inline Static<double> userEventsPercentage;
  // 0 if the version text can't be turned into a code.
  static inline Static<int> appVersion;
  // Empty unless an enabled test with an id other than 0 was found at initialization.
  static inline Static<std::optional<int>> abTestId, abTestVariantId;
  // Oldest first: new events join at the back and surplus ones leave at the front.
  static inline Static<std::deque<KivoPulseEvent>> cachedEvents;
  static inline Static<double> timer;  // seconds since the client was started
  static inline Static<double> realtimeOffset;
  // Moved only by page views that bring no seconds of their own.
  static inline Static<std::optional<double>> lastPageView;  // in real time

  // Belongs to the component, unlike the static timer with which it is compared.
  int clickCount = 0;
  // Once true, onFrame no longer counts taps or looks up the configuration.
  bool sessionStartTracked = false;
};

}  // namespace nibbets
