#pragma once

#include "tools/qa/IntegrationTestData.h"

namespace nibbets {

// One line of what a test found out.
struct IntegrationTestResult {
  enum class Result { Succeeded, Warning, Failed };
  std::string text;
  Result result = Result::Succeeded;
};

// Finds out on the device whether a package is in the build, has got its keys and has started. Testers read the results
// on the console. A test of its own is a class that sets its name, overrides some of the checks, and is registered as a
// type so that content can list it.
class IntegrationTest : public Mortal {
 public:
  using Result = IntegrationTestResult::Result;
  using Results = std::vector<IntegrationTestResult>;

  std::string name;
  bool should_be_enabled = false;
  bool class_not_found = false;                       // stands for a test that content lists and nobody has written
  bool test_passed = false;                           // not tried again
  std::vector<std::string> scripting_define_symbols;  // with which the package was built
  std::vector<std::string> needed_scripting_symbols;
  std::vector<std::string> network_ids;  // from the configuration, shown to testers
  IntegrationTestDataRoot integration_data;

  virtual Results TestIntegration();  // the first line stands for the whole test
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
