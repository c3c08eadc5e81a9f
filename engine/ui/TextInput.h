#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Label.h"
#include "engine/ui/Selectable.h"

namespace engine {

// A line that the player types. A tap starts the typing; the enter key, a tap elsewhere and hiding the field end it.
class TextInput : public Selectable, public ClickHandler {
 public:
  Ref<Label> label;   // shows the text; has to be aligned to the left
  Ref<Graphic> hint;  // visible while there is no text
  bool password = false;
  BoundEvent<std::string> onChanged;  // at each edit, and when set from code
  BoundEvent<std::string> onEnded;

  const std::string& text() const { return text_; }
  void setText(const std::string& text);
  void focus();

  void onEnabled() override;
  void onDisabled() override;
  void onFrame() override;
  void onSelected(bool selected) override;
  void onPointerClick(const PointerEvent& event) override;
  static void describe(Type<TextInput>& type);

 private:
  void followKeys();
  void edit(std::size_t from, std::size_t to, const std::string& with);
  void endEdit();
  std::string shown(std::size_t length) const;
  void show();
  void showCaret();

  std::string text_;
  std::size_t caret_ = 0;  // in bytes, between whole characters
  bool focused_ = false;
  float blink_ = 0;
  Ref<Graphic> caretLine_;
};

}  // namespace engine
