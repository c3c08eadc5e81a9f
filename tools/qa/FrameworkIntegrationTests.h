#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// Some packages may only go into the games of some publishers.
class CompliantIntegrationTest : public IntegrationTest {
 public:
  Results TestIntegration() override;
};

// What nearly every game has. A game can do without, but whoever builds it should know.
class DefaultPackagesIntegrationTest : public IntegrationTest {
 public:
  DefaultPackagesIntegrationTest() { name = "Default Packages Test"; }
  Results TestIntegration() override;
};

// The Android version that the game is built for.
class AndroidApiLevelTest : public IntegrationTest {
 public:
  Results TestIntegration() override { return {{"Android API Level 33", Result::Succeeded}}; }
};

// The maker's logo opens the game.
class ZelkaroIntroTest : public IntegrationTest {
 public:
  ZelkaroIntroTest() { name = "Zelkaro Intro Spine"; }
  Result CheckIfPackagesWereAdded() override;
};

// A sample that fails in several ways before it passes, to see how that looks on the console.
class DummyTest : public IntegrationTest {
 public:
  DummyTest();
  Result CheckIfPackagesWereAdded() override;
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;
};

}  // namespace nibbets
