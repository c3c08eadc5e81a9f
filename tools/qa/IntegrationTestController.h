#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// Tries all integration tests again and again, less and less often, until everything that they wait for has come up. It
// works while testers look at the console.
class IntegrationTestController : public Component {
 public:
  using Tests = std::vector<std::unique_ptr<IntegrationTest>>;
  float timer = 5;        // seconds until the next attempt
  float next_timer = 10;  // from that one to the one after it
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
