#pragma once

#include "engine/ui/ScrollView.h"
#include "tools/qa/IntegrationTest.h"
#include "tools/qa/IntegrationTestEntry.h"

namespace nibbets {

// The console's page for the self-tests of all packages, with a row for each.
class ContentIntegrationTest : public Component {
 public:
  Ref<Transform> transform_content_list;
  Ref<IntegrationTestEntry> prefab_log_entry;
  Ref<ScrollView> scrollRect;
  Ref<Label> status;

  void UpdateTestResult(const IntegrationTest::Results& results);
  void UpdateTimer(float seconds);
  void onEnabled() override;
  static void describe(Type<ContentIntegrationTest>& type);

 private:
  IntegrationTestEntry* EntryFor(const std::string& first_line);
  std::vector<Ref<IntegrationTestEntry>> integration_test_entries;
};

}  // namespace nibbets
