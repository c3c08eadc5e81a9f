/*
 * Edits a line of UTF-8 text while the field is focused, and draws it with a blinking caret. focus
 * starts the typing, onFrame then applies the keys through followKeys, and endEdit closes it after
 * a key, a lost selection or disabling. Insertions and deletions pass through edit, which moves
 * the caret, redraws and then invokes onChanged. Offsets count bytes, and the stepping helpers
 * keep the caret from landing inside a character.
 */
#include "engine/ui/TextInput.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"

namespace engine {
namespace {

constexpr float kBlinkSeconds = 0.5f;

// In UTF-8 the bytes after a character's first have the form 10xxxxxx. For "é", stored as C3 A9,
// the mask gives C0 for the first byte and 80 for the second.
bool isInsideCharacter(char byte) { return (byte & 0xC0) == 0x80; }

// Steps back over a whole character: in "aé", place 3 goes to 2, which is inside the "é", and then
// to 1. Place 0 stays 0, so backspace at the start becomes an empty edit.
std::size_t previousPlace(const std::string& text, std::size_t place) {
  if (place > 0) --place;
  while (place > 0 && isInsideCharacter(text[place])) --place;
  return place;
}

std::size_t nextPlace(const std::string& text, std::size_t place) {
  if (place < text.size()) ++place;
  while (place < text.size() && isInsideCharacter(text[place])) ++place;
  return place;
}

}  // namespace

void TextInput::describe(Type<TextInput>& type) {
  type.base<Selectable>()
      .field("label", &TextInput::label)
      .field("hint", &TextInput::hint)
      .field("password", &TextInput::password)
      .field("text", &TextInput::text_)
      .field("onChanged", &TextInput::onChanged)
      .field("onEnded", &TextInput::onEnded);
}

void TextInput::onEnabled() {
  Selectable::onEnabled();
  show();
}

void TextInput::onDisabled() {
  endEdit();
  Selectable::onDisabled();
}

void TextInput::setText(const std::string& text) {
  // Setting the same text again neither moves the caret nor invokes onChanged.
  if (text != text_) edit(0, text_.size(), text);
}

void TextInput::focus() {
  if (focused_ || !isActive() || !isInteractable()) return;
  focused_ = true;
  caret_ = text_.size();
  blink_ = 0;
  if (const auto events = find<EventSystem>()) events->select(object);
  show();
}

void TextInput::onPointerClick(const PointerEvent& event) {
  if (answers(event)) focus();
}

void TextInput::onSelected(bool selected) {
  Selectable::onSelected(selected);
  if (!selected) endEdit();
}

void TextInput::endEdit() {
  // The enter key and a later loss of the selection both lead here; this check lets onEnded be
  // invoked once per edit.
  if (!focused_) return;
  // Cleared before onEnded is invoked, so a handler that causes another endEdit does not end the
  // same edit twice.
  focused_ = false;
  show();
  onEnded.invoke(text_);
}

void TextInput::edit(std::size_t from, std::size_t to, const std::string& with) {
  // followKeys calls this in each focused frame, even when nothing was typed; without this check
  // onChanged would be invoked every time.
  if (from == to && with.empty()) return;
  text_.replace(from, to - from, with);
  // The caret ends up behind the inserted text: replacing bytes 2 to 5 with "ab" puts it at 4.
  caret_ = from + with.size();
  // Restarts the blinking in its visible half, so the caret shows right after an edit.
  blink_ = 0;
  show();
  onChanged.invoke(text_);
}

void TextInput::onFrame() {
  if (!focused_) return;
  followKeys();
  blink_ += Time::unscaledDelta();
  showCaret();
}

void TextInput::followKeys() {
  // Typed text goes in first, so a backspace in the same frame removes its last character.
  edit(caret_, caret_, Input::typedText());
  if (Input::isPressed(Key::Backspace)) edit(previousPlace(text_, caret_), caret_, "");
  if (Input::isPressed(Key::Delete)) edit(caret_, nextPlace(text_, caret_), "");
  if (Input::isPressed(Key::Left)) caret_ = previousPlace(text_, caret_);
  if (Input::isPressed(Key::Right)) caret_ = nextPlace(text_, caret_);
  if (Input::isPressed(Key::Home)) caret_ = 0;
  if (Input::isPressed(Key::End)) caret_ = text_.size();
  if (Input::isPressed(Key::Enter) || Input::isPressed(Key::Escape)) endEdit();
}

// The first `length` bytes of the text, or a dot for each character when it is a password.
std::string TextInput::shown(std::size_t length) const {
  if (!password) return text_.substr(0, length);
  std::string dots;
  // Steps by characters and not by bytes, so the three bytes of "aé" give two dots and the caret
  // lines up behind them.
  for (std::size_t place = 0; place < length; place = nextPlace(text_, place)) dots += "•";
  return dots;
}

void TextInput::show() {
  if (label) label->setText(shown(text_.size()));
  if (hint) hint->setEnabled(text_.empty() && !focused_);
  showCaret();
}

void TextInput::showCaret() {
  if (!label) return;
  if (!caretLine_) {
    // The caret line is created at the first focus and afterwards only hidden, so a field that is
    // never used has none.
    if (!focused_) return;
    const auto line = SceneObject::create("Caret", label->transform)->add<Image>();
    line->receivesHits = false;
    // Hangs the line from the middle of the label's left edge, so that its x position is simply
    // the width of the text before the caret.
    line->rect().setAnchors({0, 0.5f}, {0, 0.5f});
    caretLine_ = line;
  }
  // Visible in the first half of each one-second cycle: at 0.3 it shows, at 0.7 it is hidden, and
  // at 1.2 it shows again.
  caretLine_->setEnabled(focused_ && std::fmod(blink_, 2 * kBlinkSeconds) < kBlinkSeconds);
  caretLine_->setColour(label->colour());
  caretLine_->rect().setSizeDelta({2, label->fontSize() * 1.2f});
  caretLine_->rect().setAnchoredPosition({label->widthOf(shown(caret_)), 0});
}

}  // namespace engine
