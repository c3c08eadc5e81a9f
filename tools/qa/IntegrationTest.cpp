/*
 * Runs the four checks of a test in a fixed order and turns their answers into lines for the
 * tester. TestIntegration puts a line for the whole test first and marks it Failed when a check
 * fails, though the later checks still run. ConfigInfo and GetScriptingSymbolsResults read lists
 * that the checks of a derived class can fill.
 */
#include "tools/qa/IntegrationTest.h"

#include <algorithm>

namespace nibbets {

bool IntegrationTestDataRoot::IsEnabled(const std::string& argument) const {
  const auto row = std::ranges::find(data, argument, &IntegrationTestData::argument);
  // An argument without a row counts as disabled.
  return row != data.end() && row->enabled;
}

IntegrationTest::Results IntegrationTest::TestIntegration() {
  // The same test can run at several attempts, so ids from the last run must not stay in the list.
  network_ids.clear();
  if (class_not_found) return {{name, Result::Failed}, {"Could not find test class", Result::Failed}};
  Results results{{name, Result::Succeeded}};
  const auto add = [&](Result result, const std::string& succeeded, const std::string& failed) {
    // A Warning adds no line and leaves the first line as it is.
    if (result == Result::Warning) return;
    results.push_back({result == Result::Succeeded ? succeeded : failed, result});
    if (result == Result::Failed) results.front().result = result;
  };
  add(CheckIfPackagesWereAdded(), "Packages were added", "Packages were not added");
  add(CheckIfScriptingSymbolsWereAdded(), "Scripting symbols were added", "Scripting symbols were not added");
  // Kept apart from the call to add, because ConfigInfo must read network_ids after this check has
  // run.
  const auto configs = CheckIfConfigsWereLoaded();
  add(configs, "Configs were loaded" + ConfigInfo(configs), "Configs were not loaded" + ConfigInfo(configs));
  add(CheckIfPackagesInitialised(), "Packages were initialised", "Packages were not initialised");
  return results;
}

std::string IntegrationTest::ConfigInfo(Result result) const {
  if (network_ids.empty()) return "";
  std::string text = result == Result::Succeeded ? "\nNetwork Ids:" : "\nInfo:";
  for (auto& id : network_ids) text += "\n" + id;
  return text;
}

IntegrationTest::Results IntegrationTest::GetScriptingSymbolsResults() const {
  Results results;
  for (auto& symbol : needed_scripting_symbols) {
    const bool isDefined = std::ranges::find(scripting_define_symbols, symbol) != scripting_define_symbols.end();
    results.push_back({symbol, isDefined ? Result::Succeeded : Result::Failed});
  }
  return results;
}

}  // namespace nibbets
