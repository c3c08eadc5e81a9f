#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// Runs all integration tests again and again, at growing intervals, until all have passed. It runs while the console is
// open.
class IntegrationTestController : public Component {
 public:
  using Tests = std::vector<std::unique_ptr<IntegrationTest>>;
  float timer = 5;        // seconds until the next attempt
  float next_timer = 10;  // seconds from the next attempt to the one after it
  bool all_tests_passed = false;

  static Tests GetTests();
  void onStarted() override { integration_tests = GetTests(); }
  void onFrame() override;

 private:
  void Attempt();
  IntegrationTest::Results Try(IntegrationTest& test);
  Tests integration_tests;
};

}  // namespace nibbets
