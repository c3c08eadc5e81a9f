#pragma once

#include "framework/Prelude.h"

namespace nibbets {

struct AppConfigABTest;

// Puts a new player into at most one of the tests that the remote configuration runs. This happens only at the first
// launch and is final; a player who was not chosen then never enters a test.
class ABTesting {
 public:
  static constexpr int STATE_DISABLED = 0;
  static constexpr int STATE_INITIALIZING = 1;  // first launch, waiting for the configuration
  static constexpr int STATE_ENABLED = 2;

  static constexpr const char* KEY_AB_TEST_ID = "ab_test_id";
  static constexpr const char* KEY_AB_TEST_VARIANT_ID = "ab_test_variant_id";
  static constexpr const char* KEY_AB_TEST_VARIANT_PARAMETERS = "ab_test_variant_parameters";

  static inline Static<int> test_id;
  static inline Static<int> variant_id;
  static inline Static<std::string> variant_parameters;
  static inline StaticEvent<int> OnStateChanged;

  static void Init();
  static void AssignTest();
  static int state() { return *_state; }
  static bool CountriesStringHasCurrentCountry(const std::string& countries);

 private:
  static void SetState(int state);
  static const AppConfigABTest* ChooseTest();
  static inline Static<int> _state;
};

}  // namespace nibbets
