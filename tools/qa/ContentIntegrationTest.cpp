/*
 * Shows the results of self-tests as coloured text, one row per test, and the time until the next
 * attempt. A result list is turned into a single text, the row is looked up by the list's first
 * line or made if there is none, and its text is then replaced. A list that was scrolled to its
 * end stays there.
 */
#include "tools/qa/ContentIntegrationTest.h"

#include <cmath>

#include "engine/text/NumberText.h"
#include "tools/qa/ContentText.h"

namespace nibbets {
namespace {

constexpr const char* kAllPassed = "All integration tests passed";

const char* ColourOf(IntegrationTestResult::Result result) {
  switch (result) {
    case IntegrationTestResult::Result::Succeeded: return "00FF00FF";
    case IntegrationTestResult::Result::Warning: return "FFEB04FF";
    default: return "FF0000FF";
  }
}

}  // namespace

void ContentIntegrationTest::describe(Type<ContentIntegrationTest>& type) {
  type.field("transform_content_list", &ContentIntegrationTest::transform_content_list)
      .field("prefab_log_entry", &ContentIntegrationTest::prefab_log_entry)
      .field("scrollRect", &ContentIntegrationTest::scrollRect)
      .field("status", &ContentIntegrationTest::status);
}

void ContentIntegrationTest::onEnabled() {
  if (scrollRect) scrollRect->setPosition({0, 0});
}

void ContentIntegrationTest::UpdateTimer(float seconds) {
  // A value of -1 or less stands for the end of the tests, not for a time. Other values are
  // rounded to two decimals: 3.14159 becomes 314.159, then 314, then 3.14.
  status->setText(seconds <= -1 ? kAllPassed : "Time till next attempt: " + NumberText::write(std::round(seconds * 100.0) / 100));
}

// Finds the row of a test by the first line of its result. The text that the row shows is no key: it may be longer and
// contain the first line of another test.
IntegrationTestEntry* ContentIntegrationTest::EntryFor(const std::string& first_line) {
  for (auto& entry : integration_test_entries)
    if (entry->first_line == first_line) return entry.get();
  const auto entry = instantiate(prefab_log_entry, transform_content_list);
  entry->first_line = first_line;
  integration_test_entries.push_back(entry);
  return entry.get();
}

void ContentIntegrationTest::UpdateTestResult(const IntegrationTest::Results& results) {
  // The first line is the row's key, so a list without lines has no row to go to.
  if (results.empty()) return;
  std::string text;
  for (auto& line : results) text += std::string("<color=#") + ColourOf(line.result) + ">" + line.text + "</color>\n";
  const float height = std::max(UiRect::of(transform_content_list->object)->height(), 1.0f);
  // Measured before the row changes, because new text can alter the height. The limit is a share
  // of the height: 40 / 800 gives 0.05. The minimum height of 1 prevents a division by zero.
  const bool wasAtEnd = scrollRect->position().y <= ContentText::kNearTheEnd / height;
  EntryFor(results.front().text)->Init(text);
  if (wasAtEnd) scrollRect->setVerticalPosition(0);
}

}  // namespace nibbets
