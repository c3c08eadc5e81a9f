#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// The row of one test: the first line of its result, and the whole result once the row is pressed.
class IntegrationTestEntry : public Component {
 public:
  Ref<Button> button;
  Ref<Label> text;
  std::string first_line;  // without its colour

  void Init(const std::string& full_text);
  void onCreated() override { button->onClick.add(this, &IntegrationTestEntry::Toggle); }
  void onStarted() override { FitHeight(); }
  static void describe(Type<IntegrationTestEntry>& type);

 private:
  void Toggle();
  void FitHeight();
  std::string full_text, short_text;
  bool show_full = false;
};

}  // namespace nibbets
