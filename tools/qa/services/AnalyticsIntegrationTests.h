#pragma once

#include "tools/qa/services/PackageTest.h"

namespace nibbets {

// Checks the maker's own service that counts events.
class KivoPulseTest : public PackageTest {
 public:
  KivoPulseTest() : PackageTest("KivoPulse", {"GEN_KIVO_PULSE"}, {}) {}
  Result CheckIfPackagesInitialised() override;
};

class FirebaseAnalyticsTest : public PackageTest {
 public:
  FirebaseAnalyticsTest()
      : PackageTest("Firebase Analytics", {"GEN_FIREBASE_ANALYTICS"}, {"Zelkaro.FirebaseWrapper", "Firebase.Analytics.FirebaseAnalytics"}) {}
  Result CheckIfPackagesInitialised() override;
};

// Checks the service that finds out which advertisements brought players. One publisher does not use it.
class SingularTest : public PackageTest {
 public:
  SingularTest() : PackageTest("Singular", {"GEN_SINGULAR"}, {"Zelkaro.SingularWrapper", "SingularSDK"}) {}
  Results TestIntegration() override;
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;
};

// The platform's own analytics. This game never starts them, so the test never passes here.
class EngineAnalyticsTest : public PackageTest {
 public:
  EngineAnalyticsTest() : PackageTest("Engine Analytics", {"GEN_ENGINE_ANALYTICS", "GEN_ENGINE_SERVICES"}, {}) {}
  Result CheckIfPackagesInitialised() override;
};

}  // namespace nibbets
