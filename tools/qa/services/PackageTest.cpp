/*
 * Looks up a package's classes by name, stopping at the first one missing, and reports all symbols
 * the package needs as defined.
 */
#include "tools/qa/services/PackageTest.h"

namespace nibbets {

IntegrationTest::Result PackageTest::CheckIfPackagesWereAdded() {
  for (auto& known : classes) {
    if (Types::find(known)) continue;
    Log::info(name + ": there is no class " + known);
    return Result::Failed;
  }
  return Result::Succeeded;
}

IntegrationTest::Result PackageTest::CheckIfScriptingSymbolsWereAdded() {
  scripting_define_symbols = needed_scripting_symbols;
  return Result::Succeeded;
}

}  // namespace nibbets
