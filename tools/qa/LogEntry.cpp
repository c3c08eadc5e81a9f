/*
 * Keeps a long and a short form of one text and switches the label between them when the row is
 * pressed. Init fills both forms and enters the row in the shared list of instances, which
 * onDestroyed takes it out of again. Callers can later replace the long form, count repeats or
 * copy the whole text.
 */
#include "tools/qa/LogEntry.h"

#include "engine/core/Post.h"
#include "engine/input/Screen.h"
#include "engine/platform/Platform.h"
#include "engine/text/TextTools.h"

namespace nibbets {

void LogEntry::describe(Type<LogEntry>& type) {
  type.field("button", &LogEntry::button)
      .field("copy_button_text", &LogEntry::copy_button_text)
      .field("counter_text", &LogEntry::counter_text)
      .field("text", &LogEntry::text)
      .method("CopyToClipboard", &LogEntry::CopyToClipboard);
}

std::string LogEntry::ShortForm(const std::string& text) {
  constexpr std::size_t kLongest = 100;
  const auto end = text.find('\n');
  const auto line = end == std::string::npos || end == 0 ? text : text.substr(0, end);
  // A first line of 120 is cut to 100 and gets "...", while one of 40 stays as it is, even if more
  // lines follow it.
  return TextTools::length16(line) >= kLongest ? TextTools::cut16(line, kLongest) + "..." : line;
}

// Meant for one call per row: a second call would list the row again, add another press handler
// and, in portrait, narrow it again, from 1000 to 700 to 490.
void LogEntry::Init(const std::string& newText, glm::vec4 colour) {
  instances->push_back(this);
  full_text = newText;
  short_text = ShortForm(newText);
  if (Screen::isPortrait()) {
    text->setFontSize(12);
    auto& rect = *UiRect::of(object);
    rect.setWidth(rect.width() * 0.7f);
  }
  text->setText(short_text);
  text->setColour(colour);
  if (button) button->onClick.add([this] { Toggle(); });
}

void LogEntry::Toggle() {
  show_full = !show_full;
  text->setText(show_full ? full_text : short_text);
  FitHeight();
}

void LogEntry::FitHeight() {
  if (text) UiRect::of(object)->setHeight(text->preferredHeight() + 10);
}

void LogEntry::IncreaseCounter() {
  if (!counter_text) return;
  // The count starts at 1 for the text itself, so the first repeat shows 2.
  counter_text->setText(std::to_string(++counter_));
}

void LogEntry::UpdateText(const std::string& newText) {
  full_text = newText;
  // A folded row keeps its short form; the new text appears when the row is next opened.
  if (show_full) text->setText(full_text);
}

void LogEntry::CopyToClipboard() {
  platform().copyToClipboard(full_text);
  if (!copy_button_text) return;
  copy_button_text->setText("Coppied!");
  // Unlike `after`, `delay` also waits while the row is hidden, because the tester looks at another tab.
  delay(3, [label = copy_button_text] {
    // The row may be gone after the wait, so the lambda holds only the label and checks it.
    if (label) label->setText("Copy");
  });
}

void LogEntry::onDestroyed() { std::erase(*instances, Ref<LogEntry>(this)); }

}  // namespace nibbets
