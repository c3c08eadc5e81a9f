#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// One row of a text tab: the first line of a text, and all of it once the row is pressed.
class LogEntry : public Component {
 public:
  static inline Static<std::vector<Ref<LogEntry>>> instances;  // rows of all tabs, in the order of their creation

  Ref<Button> button;
  Ref<Label> copy_button_text, counter_text, text;
  std::string full_text;
  bool is_debug_log = false;  // true for rows of the log of outside services

  void Init(const std::string& text, glm::vec4 colour = glm::vec4(1));
  void IncreaseCounter();
  void UpdateText(const std::string& text);
  void CopyToClipboard();
  int counter() const { return counter_; }

  void onStarted() override { FitHeight(); }
  void onDestroyed() override;
  static void describe(Type<LogEntry>& type);

 private:
  static std::string ShortForm(const std::string& text);
  void Toggle();
  void FitHeight();
  std::string short_text;
  bool show_full = false;
  int counter_ = 1;
};

}  // namespace nibbets
