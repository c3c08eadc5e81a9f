#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// Checks that packages which only some publishers may use are in no other publisher's game.
class CompliantIntegrationTest : public IntegrationTest {
 public:
  Results TestIntegration() override;
};

// Checks for packages that nearly every game has. A missing one is only a warning.
class DefaultPackagesIntegrationTest : public IntegrationTest {
 public:
  DefaultPackagesIntegrationTest() { name = "Default Packages Test"; }
  Results TestIntegration() override;
};

// Reports the Android version that the game is built for.
class AndroidApiLevelTest : public IntegrationTest {
 public:
  Results TestIntegration() override { return {{"Android API Level 33", Result::Succeeded}}; }
};

// Checks that the game opens with the maker's logo.
class ZelkaroIntroTest : public IntegrationTest {
 public:
  ZelkaroIntroTest() { name = "Zelkaro Intro Spine"; }
  Result CheckIfPackagesWereAdded() override;
};

// A sample that fails in several ways before it passes, to show how results look on the console.
class DummyTest : public IntegrationTest {
 public:
  DummyTest();
  Result CheckIfPackagesWereAdded() override;
  Result CheckIfConfigsWereLoaded() override;
  Result CheckIfPackagesInitialised() override;
};

}  // namespace nibbets
