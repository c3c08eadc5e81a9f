/*
 * Forwards each report to the static method of the same name in `KivoPulseWrapper`, with the
 * arguments in the same order. The connector holds no data of its own; `Register` creates one and
 * gives it to the framework's listener, after which reports arrive through the virtual methods.
 * Only `TrackCustomEvent` does more, since its callback has to be adapted.
 */
#include "services/ads_analytics/BasePackageConnector.h"

#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {

void BasePackageConnector::Register() { KivoPulseListener::SetListener(std::make_shared<BasePackageConnector>()); }

void BasePackageConnector::TrackConfigLoaded(const std::string& source, int loadTime) { KivoPulseWrapper::TrackConfigLoaded(source, loadTime); }
void BasePackageConnector::TrackFPS(int seconds, int fps_total, int fps_minute) { KivoPulseWrapper::TrackFPS(seconds, fps_total, fps_minute); }
void BasePackageConnector::TrackLocationFPS(const std::string& source, int fps) { KivoPulseWrapper::TrackLocationFPS(source, fps); }
void BasePackageConnector::TrackException(const std::string& exception, const std::string& scene) {
  KivoPulseWrapper::TrackException(exception, scene);
}
void BasePackageConnector::TrackANR() { KivoPulseWrapper::TrackANR(); }
// A missing `timeSpent` is passed on as missing, not turned into 0.
void BasePackageConnector::TrackPageView(const std::string& label, std::optional<int> timeSpent) {
  KivoPulseWrapper::TrackPageView(label, timeSpent);
}

void BasePackageConnector::TrackCustomEvent(const std::string& eventName, const std::string& category, const std::string& action,
                                            const std::string& label, std::optional<double> value, OnSent actionOnSent) {
  // The wrapper reports a `SendResult`, while the caller's callback takes a plain number, hence
  // the cast. The callback is moved into the lambda because the parameter ends with this call, and
  // tested because a caller may leave it empty.
  KivoPulseWrapper::TrackCustomEvent(eventName, category, action, label, value, [actionOnSent = std::move(actionOnSent)](SendResult result) {
    if (actionOnSent) actionOnSent(static_cast<int>(result));
  });
}

void BasePackageConnector::TrackAdLoaded(int adLoadTime, bool adLoadSuccess, const std::string& loadFailReason, int loadAttempt,
                                         const std::string& adNetworkName, const std::string& adFormat) {
  KivoPulseWrapper::TrackAdLoaded(adLoadTime, adLoadSuccess, loadFailReason, loadAttempt, adNetworkName, adFormat);
}

}  // namespace nibbets
