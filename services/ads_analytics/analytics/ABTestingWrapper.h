#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The test variant of the game itself that this player has. At present only testers can set one.
class ABTestingWrapper {
 public:
  static constexpr const char* AB_TEST_INFO_SAVEDATA_KEY = "ABTest Data";
  static bool TryGetABTestData(int& testID, int& variantID);
  static void Debug_SetData(int testID, int variantID);

 private:
  static inline Static<int> _testID, _variantID;
};

}  // namespace nibbets
