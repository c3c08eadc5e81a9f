/*
 * Keeps a hand-set test and variant in memory and in the saved data, as text such as "3|1" for
 * test 3, variant 1; the query reports no test and sets both numbers to -1.
 */
#include "services/ads_analytics/analytics/ABTestingWrapper.h"

#include "framework/saving/SavedData.h"

namespace nibbets {

bool ABTestingWrapper::TryGetABTestData(int& testID, int& variantID) {
  testID = variantID = -1;
  return false;
}

void ABTestingWrapper::Debug_SetData(int testID, int variantID) {
  _testID = testID;
  _variantID = variantID;
  const auto test = std::to_string(testID), variant = std::to_string(variantID);
  SavedData::SetString(AB_TEST_INFO_SAVEDATA_KEY, test + "|" + variant);
  Log::info("ABTestWrapper data set. testID: " + test + ", variantID: " + variant);
}

}  // namespace nibbets
