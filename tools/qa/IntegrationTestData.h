#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Says whether a package belongs to this build, and which class tests it. Either may be missing.
struct IntegrationTestData {
  std::string argument;
  std::string test_class;
  bool enabled = false;
  static void describe(Type<IntegrationTestData>& type) {
    type.field("argument", &IntegrationTestData::argument)
        .field("test_class", &IntegrationTestData::test_class)
        .field("enabled", &IntegrationTestData::enabled);
  }
};

// The packages of this build, as content lists them.
struct IntegrationTestDataRoot {
  std::vector<IntegrationTestData> data;
  bool IsEnabled(const std::string& argument) const;  // the first row with this argument decides
  static void describe(Type<IntegrationTestDataRoot>& type) { type.field("data", &IntegrationTestDataRoot::data); }
};

}  // namespace nibbets
