#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "framework/Prelude.h"

namespace nibbets {

// Asks a question with two answers and calls the action of the chosen one.
class ConfirmationDialogPopup : public Component {
 public:
  using Action = std::function<void()>;
  Ref<Label> label, cancel_label, confirm_label;

  void Present(const std::string& text, const std::string& cancel, const std::string& confirm, Action onCancel, Action onConfirm);
  void Cancel() { Answer(on_cancel); }
  void Confirm() { Answer(on_confirm); }
  static void describe(Type<ConfirmationDialogPopup>& type);

 private:
  void Answer(Action& action);
  Action on_cancel, on_confirm;
};

}  // namespace nibbets
