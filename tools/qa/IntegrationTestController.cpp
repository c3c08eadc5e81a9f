/*
 * Builds the list of tests once and runs it repeatedly until an attempt ends without a failed
 * test. GetTests joins fixed tests with the enabled rows of a content file and gives each test a
 * copy of that file's data. onFrame counts the timer down and calls Attempt, which runs the tests
 * through Try and passes their results to the console page, if there is one. Missing symbols are
 * shown in a list of their own and do not by themselves cause another attempt.
 */
#include "tools/qa/IntegrationTestController.h"

#include <algorithm>

#include "engine/data/Content.h"
#include "framework/TimeUtils.h"
#include "tools/qa/ContentIntegrationTest.h"
#include "tools/qa/DebugConsole.h"
#include "tools/qa/FrameworkIntegrationTests.h"

namespace nibbets {
namespace {

using Result = IntegrationTestResult::Result;

// Null while the console has no panel or no such page, so each caller checks it first.
ContentIntegrationTest* Page() { return DebugConsole::Panel() ? DebugConsole::Panel()->content_integration_tests.get() : nullptr; }

// The placeholder makes an unknown class name show up as a failed test instead of dropping out of
// the list.
std::unique_ptr<IntegrationTest> Missing(const std::string& test_class) {
  auto test = std::make_unique<IntegrationTest>();
  test->name = test_class;
  test->class_not_found = true;
  return test;
}

// Creates a test by the name of its class; null when the class is no test.
std::unique_ptr<IntegrationTest> Make(const std::string& test_class) {
  const auto* type = Types::find(test_class);
  if (!type) return Missing(test_class);
  // Null makes GetTests skip a class that exists but is no test or cannot be created.
  if (!type->isA(typeOf<IntegrationTest>()) || !type->create) return nullptr;
  return std::unique_ptr<IntegrationTest>(dynamic_cast<IntegrationTest*>(type->create().release()));
}

}  // namespace

IntegrationTestController::Tests IntegrationTestController::GetTests() {
  Tests tests;
  const auto file = Content::find("Zelkaro/integration_tests", {".json"});
  if (file.empty()) {
    Log::info("No test integration data file found!");
    return tests;
  }
  const auto root = fromJson<IntegrationTestDataRoot>(Content::readJson(file));
  const auto add = [&](std::unique_ptr<IntegrationTest> test, const std::string& name = "") {
    if (!test) return;
    if (!name.empty()) test->name = name;
    test->integration_data = root;
    tests.push_back(std::move(test));
  };
  add(std::make_unique<CompliantIntegrationTest>(), "Compliant Test");
  add(std::make_unique<DefaultPackagesIntegrationTest>());
  add(Make("Zelkaro.AdvertisingIDIntegrationTest"), "Advertising ID Test");
  add(std::make_unique<AndroidApiLevelTest>(), "Android API Level Test");
  for (auto& row : root.data)
    if (row.enabled && !row.test_class.empty()) add(Make(row.test_class));
  return tests;
}

void IntegrationTestController::onFrame() {
  if (all_tests_passed) return;
  timer -= TimeUtils::capped_unscaled_delta_time();
  if (Page()) Page()->UpdateTimer(timer);
  if (timer < 0) Attempt();
}

void IntegrationTestController::Attempt() {
  // Holds until a test fails, so an empty list of tests passes at once and ends the attempts.
  all_tests_passed = true;
  // The wait doubles: from the starting values 5 and 10, the first attempt comes after 5 seconds
  // and the next ones 10, 20 and 40 seconds after the one before.
  timer = next_timer;
  next_timer *= 2;
  IntegrationTest::Results symbols{{"Scripting Define Symbols", Result::Succeeded}};
  for (auto& test : integration_tests) {
    if (test->test_passed) continue;
    const auto results = Try(*test);
    if (!results.empty() && results.front().result == Result::Failed) all_tests_passed = false;
    if (Page()) Page()->UpdateTestResult(results);
    for (auto& symbol : test->GetScriptingSymbolsResults()) symbols.push_back(symbol);  // the symbols are known only after the test has run
  }
  if (std::ranges::any_of(symbols, [](auto& symbol) { return symbol.result == Result::Failed; })) symbols.front().result = Result::Failed;
  if (Page()) Page()->UpdateTestResult(symbols);
  if (!all_tests_passed) return;
  timer = -1;
  if (Page()) Page()->UpdateTimer(timer);
}

IntegrationTest::Results IntegrationTestController::Try(IntegrationTest& test) {
  try {
    return test.TestIntegration();
  } catch (const std::exception& error) {
    // An exception becomes a failed result, so the remaining tests still run and this one is tried
    // again.
    return {{test.name.empty() ? "Failed test" : test.name, Result::Failed}, {error.what(), Result::Failed}};
  }
}

}  // namespace nibbets
