/*
 * Asks each analytics library whether it has started and turns the answer into a test result.
 * Singular gets more: its keys are read from an object in the scene, and its results gain a line
 * on whether the account may use it.
 */
#include "tools/qa/services/AnalyticsIntegrationTests.h"

#include "engine/sdk/platformanalytics/PlatformAnalytics.h"
#include "engine/sdk/singular/Singular.h"
#include "framework/analytics/FirebaseWrapper.h"
#include "framework/configuration/AppConfig.h"
#include "services/ads_analytics/analytics/SingularWrapper.h"
#include "services/ads_analytics/pulse/KivoPulseWrapper.h"

namespace nibbets {

IntegrationTest::Result KivoPulseTest::CheckIfPackagesInitialised() { return Succeeds(KivoPulseWrapper::IsInitialized()); }
IntegrationTest::Result FirebaseAnalyticsTest::CheckIfPackagesInitialised() { return Succeeds(FirebaseWrapper::is_initialized()); }
IntegrationTest::Result SingularTest::CheckIfPackagesInitialised() { return Succeeds(SingularWrapper::is_initialized()); }
IntegrationTest::Result EngineAnalyticsTest::CheckIfPackagesInitialised() {
  return Succeeds(PlatformAnalytics::current().state() == PlatformAnalytics::State::Initialised);
}

IntegrationTest::Results SingularTest::TestIntegration() {
  const std::vector<std::string> names = {"Zelkaro", "Quillmoor", "Corvanta", "Tarnwell"};
  const auto account = static_cast<std::size_t>(*AppConfig::account);
  auto results = IntegrationTest::TestIntegration();
  // Accounts up to ACCOUNT_CORVANTA may contain the package, so this depends on the order of the
  // account numbers.
  const auto allowed = Succeeds(account <= AppConfig::ACCOUNT_CORVANTA);
  // An index past the list falls back to the first name, which keeps the access within bounds.
  results.push_back({"Package added to " + names[account < names.size() ? account : 0] + " game", allowed});
  // Only a failure is copied to the summary line, so an allowed account cannot hide an earlier
  // failure.
  if (allowed == Result::Failed) results.front().result = allowed;
  return results;
}

// Shows only the key to testers, not the secret.
IntegrationTest::Result SingularTest::CheckIfConfigsWereLoaded() {
  // Inactive objects are searched too, so the keys are found even if the object is switched off.
  const auto library = find<SingularObject>(Inactive::Include);
  if (!library || library->apiKey.empty() || library->apiSecret.empty()) return Result::Failed;
  network_ids = {library->apiKey};
  return Result::Succeeded;
}

}  // namespace nibbets
