/*
 * Shows a result folded to a short form, or in full after a press, and fits the height of the row
 * to what the label then needs.
 */
#include "tools/qa/IntegrationTestEntry.h"

#include "engine/text/TextTools.h"

namespace nibbets {

void IntegrationTestEntry::describe(Type<IntegrationTestEntry>& type) {
  type.field("button", &IntegrationTestEntry::button).field("text", &IntegrationTestEntry::text);
}

void IntegrationTestEntry::Init(const std::string& newText) {
  constexpr std::size_t kLongest = 100;
  full_text = newText;
  const auto end = newText.find('\n');
  // A text without a line break, or with one at its very start, is taken whole before the cut to
  // 100; "Ads", a break and "failed" give "Ads".
  short_text = TextTools::cut16(end == std::string::npos || end == 0 ? newText : newText.substr(0, end), kLongest);
  text->setText(show_full ? full_text : short_text);
  // New text can need more lines while the row is open; a folded row keeps its height here.
  if (show_full) FitHeight();
}

void IntegrationTestEntry::Toggle() {
  show_full = !show_full;
  text->setText(show_full ? full_text : short_text);
  FitHeight();
}

void IntegrationTestEntry::FitHeight() { UiRect::of(object)->setHeight(text->preferredHeight() + 8); }

}  // namespace nibbets
