/*
 * Plays the part of the analytics library by returning a signal at once and settling it through
 * `later`.
 */
#include "engine/sdk/platformanalytics/SimulatedPlatformAnalytics.h"

#include <stdexcept>

namespace engine {

std::unique_ptr<PlatformAnalytics> PlatformAnalytics::makeDefault() { return std::make_unique<SimulatedPlatformAnalytics>(); }

Signal<> SimulatedPlatformAnalytics::start() {
  record("start");
  state_ = State::Initialising;
  Signal<> done;
  later([this, done] {
    // The state changes before the signal is set, so whoever waits for it finds `Initialised`.
    state_ = State::Initialised;
    done.set();
  });
  return done;
}

Signal<std::vector<std::string>> SimulatedPlatformAnalytics::requiredConsents() {
  record("requiredConsents");
  Signal<std::vector<std::string>> answer;
  // Copies both fields now; changes made after the call do not alter this answer.
  later([answer, consents = consents, error = consentError] {
    if (error.empty())
      answer.set(consents);
    else
      answer.fail(std::make_exception_ptr(std::runtime_error(error)));
  });
  return answer;
}

}  // namespace engine
