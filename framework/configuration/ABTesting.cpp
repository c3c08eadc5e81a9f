/*
 * Keeps the player's test and variant in static fields and in the saved data. On the first run
 * `Init` only enters the initializing state, and `AssignTest`, which `AppConfig` calls after
 * parsing a configuration, makes the draw. On later runs `Init` restores the saved choice. `Init`
 * has to run before the configuration arrives, since `AssignTest` does nothing in any other state.
 */
#include "framework/configuration/ABTesting.h"

#include "framework/SplitText.h"
#include "framework/configuration/AppConfig.h"
#include "framework/saving/SavedData.h"

namespace nibbets {

void ABTesting::SetState(int state) {
  if (*_state == state) return;
  _state = state;
  OnStateChanged(state);
}

void ABTesting::Init() {
  if (SavedData::first_run) return SetState(STATE_INITIALIZING);
  test_id = SavedData::ReadInt(KEY_AB_TEST_ID, 0);
  // Zero stands for a missing id. A player who got no test has nothing saved and so ends up here
  // at each later launch.
  if (*test_id == 0) return SetState(STATE_DISABLED);
  variant_id = SavedData::ReadInt(KEY_AB_TEST_VARIANT_ID, 0);
  variant_parameters = SavedData::GetString(KEY_AB_TEST_VARIANT_PARAMETERS, "");
  SetState(STATE_ENABLED);
}

void ABTesting::AssignTest() {
  // Also keeps a second configuration in the same session from drawing again.
  if (state() != STATE_INITIALIZING) return;
  const auto* test = ChooseTest();
  if (!test || !test->variants || test->variants->empty()) return SetState(STATE_DISABLED);
  const auto& variant = Random::choice(*test->variants);
  test_id = test->test_id;
  variant_id = variant.variant_id;
  variant_parameters = variant.parameters;
  SavedData::SetInt(KEY_AB_TEST_ID, *test_id);
  SavedData::SetInt(KEY_AB_TEST_VARIANT_ID, *variant_id);
  SavedData::SetString(KEY_AB_TEST_VARIANT_PARAMETERS, *variant_parameters);
  // Comes last, so that listeners of the state find the fields filled in.
  SetState(STATE_ENABLED);
  Log::info("ABTesting selected test: " + std::to_string(*test_id) + ", variant: " + std::to_string(*variant_id));
}

// Draws one of the tests of this country by their percentages. The share that the percentages leave means no test.
const AppConfigABTest* ABTesting::ChooseTest() {
  const auto& settings = AppConfig::settings();
  if (!settings || !settings->ab_tests || !settings->ab_tests->tests) return nullptr;
  const double draw = Random::unit();
  double sum = 0;
  for (auto& test : *settings->ab_tests->tests) {
    if (!CountriesStringHasCurrentCountry(test.enabled_countries)) continue;
    // Tests for other countries add nothing to the sum. With shares of 0.2 and 0.3, a draw of 0.35
    // passes the first test and takes the second, since 0.35 < 0.5; a draw of 0.7 takes none.
    sum += test.percentage;
    if (draw < sum) return &test;
  }
  return nullptr;
}

bool ABTesting::CountriesStringHasCurrentCountry(const std::string& countries) {
  if (countries == "ALL") return true;
  const auto& info = AppConfig::info();
  const auto codes = Split(countries, ';');
  // The comparison is exact, including case, and without a configuration no listed country
  // matches.
  return info && std::find(codes.begin(), codes.end(), info->country) != codes.end();
}

}  // namespace nibbets
