#pragma once

#include "engine/core/Async.h"
#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// Sends events to the platform's own analytics. The first use starts its services; events wait until they run.
class EngineAnalyticsWrapper {
 public:
  static EngineAnalyticsWrapper& Instance();
  void TrackCustomEvent(const std::string& eventName, const Json& parameters = Json::object());

 private:
  static Async<> Initialize(Signal<bool> initialized);
  static void AnswerConsents(const std::vector<std::string>& consents);
  static Async<> Send(Signal<bool> initialized, std::string eventName, Json parameters);

  static inline Static<std::unique_ptr<EngineAnalyticsWrapper>> instance;
  Signal<bool> initialized_source;
};

class EngineAnalyticsPackageVersions : public IOnPackageVersionAdd {
 public:
  void OnPackageVersionAdd() override;
};

}  // namespace nibbets
