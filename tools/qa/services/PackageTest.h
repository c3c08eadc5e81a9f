#pragma once

#include "tools/qa/IntegrationTest.h"

namespace nibbets {

// A test of a package that is in every build, with its symbols. It checks that all classes of the package exist;
// derived tests also check whether the package has its keys and runs.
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
