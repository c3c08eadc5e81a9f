/*
 * Checks a game's packages and its first scene, and returns results for testers to read. Two of
 * the tests override TestIntegration and build the whole list themselves, with a summary in the
 * first row that is rewritten when a later check goes wrong. The other two override single steps,
 * each of which returns one Result.
 */
#include "tools/qa/FrameworkIntegrationTests.h"

#include <algorithm>

#include "engine/scene/Scenes.h"
#include "framework/configuration/AppConfig.h"

namespace nibbets {

IntegrationTest::Results CompliantIntegrationTest::TestIntegration() {
  Results results{{"Compliant test passed", Result::Succeeded}};
  if (AppConfig::account == AppConfig::ACCOUNT_TARNWELL) return results;
  if (integration_data.IsEnabled("ironsource_mediation_pangle"))
    results.push_back({"Make sure IS Pangle is only allowed on Tarnwell games and Zelkaro games for iOS", Result::Failed});
  if (integration_data.IsEnabled("iron_source_mediation_facebook"))
    results.push_back({"Make sure IS Facebook is only enabled on Tarnwell games", Result::Failed});
  // The list starts with one row, so a larger size means that a failure was added. With both
  // packages enabled it has three rows, and the summary in front turns to failed.
  if (results.size() > 1) results.front() = {"Compliant test failed", Result::Failed};
  return results;
}

IntegrationTest::Results DefaultPackagesIntegrationTest::TestIntegration() {
  struct Package {
    const char *argument, *added, *missing;
  };
  constexpr Package packages[] = {{"singular", "Singular package is added", "Singular package is not added"},
                                  {"firebase_analytics", "Firebase Analytics is added", "Firebase Analytics package is not added"},
                                  {"engine_analytics", "Engine Analytics is added", "Engine Analytics package is not added"},
                                  {"kivo_pulse", "KivoPulse is added", "KivoPulse is not added"},
                                  {"sfbx_consent", "SFBX Consent is added", "SFBX Consent is not added"}};
  Results results{{"All default packages are added", Result::Succeeded}};
  for (auto& package : packages) {
    // A row that is present but disabled counts as missing. If only "singular" is missing, six
    // rows result: the summary and the row for "singular" are warnings, the other four succeed.
    const bool isAdded = std::ranges::any_of(integration_data.data, [&](auto& row) { return row.argument == package.argument && row.enabled; });
    results.push_back({isAdded ? package.added : package.missing, isAdded ? Result::Succeeded : Result::Warning});
    if (!isAdded) results.front() = {"Missing some default packages", Result::Warning};
  }
  return results;
}

IntegrationTest::Result ZelkaroIntroTest::CheckIfPackagesWereAdded() {
  const auto& scenes = Scenes::list();
  // The check for an empty list comes first, because front() on an empty container is undefined.
  return !scenes.empty() && scenes.front() == "Zelkaro_Intro" ? Result::Succeeded : Result::Failed;
}

DummyTest::DummyTest() {
  name = "Dummy Test";
  needed_scripting_symbols = scripting_define_symbols = {"GEN_DEBUG"};
}

IntegrationTest::Result DummyTest::CheckIfPackagesWereAdded() {
  // Throws at 9 seconds of game time and succeeds from 10 on.
  if (Time::game() < 10) throw std::runtime_error("Test exception");
  return Result::Succeeded;
}

IntegrationTest::Result DummyTest::CheckIfConfigsWereLoaded() {
  network_ids = {"DEBUG KEY!"};
  return Result::Succeeded;
}

// Still fails at exactly 25 seconds and passes after that.
IntegrationTest::Result DummyTest::CheckIfPackagesInitialised() { return Time::game() > 25 ? Result::Succeeded : Result::Failed; }

}  // namespace nibbets
