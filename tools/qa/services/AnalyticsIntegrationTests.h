#pragma once

#include "tools/qa/services/PackageTest.h"

namespace nibbets {

// The maker's own service that counts events.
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

// Finds out which advertisements brought players; one publisher does without it.
class SingularTest : public PackageTest {
 public:
  SingularTest() : PackageTest("Singular", {"GEN_SINGULAR"}, {"Zelkaro.SingularWrapper", "SingularSDK"}) {}
  Results TestIntegration() override;
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;
};

// The platform's own analytics. Nothing of this game starts them, so whoever lists this test waits for it for ever.
class EngineAnalyticsTest : public PackageTest {
 public:
  EngineAnalyticsTest() : PackageTest("Engine Analytics", {"GEN_ENGINE_ANALYTICS", "GEN_ENGINE_SERVICES"}, {}) {}
  Result CheckIfPackagesInitialised() override;
};

}  // namespace nibbets
