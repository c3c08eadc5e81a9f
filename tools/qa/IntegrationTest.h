#pragma once

#include "tools/qa/IntegrationTestData.h"

namespace nibbets {

// One line of the result of a test.
struct IntegrationTestResult {
  enum class Result { Succeeded, Warning, Failed };
  std::string text;
  Result result = Result::Succeeded;
};

// Checks on the device whether a package is in the build, has got its keys and has started. Testers read the results on
// the console. To add a test, derive a class that sets its name and overrides some of the checks, and register it as a
// type so that content can list it.
class IntegrationTest : public Mortal {
 public:
  using Result = IntegrationTestResult::Result;
  using Results = std::vector<IntegrationTestResult>;

  std::string name;
  bool should_be_enabled = false;
  bool class_not_found = false;                       // content lists a test class that does not exist
  bool test_passed = false;                           // a passed test is not run again
  std::vector<std::string> scripting_define_symbols;  // the symbols that the package was built with
  std::vector<std::string> needed_scripting_symbols;
  std::vector<std::string> network_ids;  // from the configuration, shown to testers
  IntegrationTestDataRoot integration_data;

  virtual Results TestIntegration();  // the first line is the result of the whole test
  virtual Result CheckIfPackagesWereAdded() { return Result::Succeeded; }
  virtual Result CheckIfScriptingSymbolsWereAdded() { return Result::Succeeded; }
  virtual Result CheckIfConfigsWereLoaded() { return Result::Succeeded; }
  virtual Result CheckIfPackagesInitialised() { return Result::Succeeded; }
  Results GetScriptingSymbolsResults() const;

  static void describe(Type<IntegrationTest>&) {}

 private:
  std::string ConfigInfo(Result result) const;
};

}  // namespace nibbets
