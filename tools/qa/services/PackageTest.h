#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// A test of a package that is in every build, with its symbols. What is left to find out is whether all of its classes came
// along; derived tests add whether it has its keys and runs.
class PackageTest : public IntegrationTest {
 public:
  Result CheckIfPackagesWereAdded() override;
  Result CheckIfScriptingSymbolsWereAdded() override;

 protected:
  using Texts = std::vector<std::string>;
  PackageTest(const std::string& testName, Texts symbols, Texts classes) : classes(std::move(classes)) {
    name = testName;
    needed_scripting_symbols = std::move(symbols);
  }
  static Result Succeeds(bool condition) { return condition ? Result::Succeeded : Result::Failed; }
  static Texts WithoutEmpty(Texts texts) {
    std::erase(texts, "");
    return texts;
  }

 private:
  const Texts classes;
};

}  // namespace nibbets
