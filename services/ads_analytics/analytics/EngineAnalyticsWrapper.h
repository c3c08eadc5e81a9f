#pragma once

#include "engine/core/Async.h"
#include "framework/configuration/PackageVersions.h"

namespace nibbets {

// The way to the platform's own analytics. Its services start with the first use, and events wait for that.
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
