#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/TextInput.h"
#include "framework/Prelude.h"

namespace nibbets {

// Asks a tester for the name of the new snapshot, and accepts valid names only.
class CreateSnapshotPopup : public Component {
 public:
  Event<std::string> ConfirmedEvent;
  Event<> CanceledEvent;
  Ref<Button> cancel_button, confirm_button;
  Ref<TextInput> input_field;

  void Show();
  static bool ValidateInput(const std::string& text);
  void OnInputChanged(std::string text);
  void OnConfirmed();
  void OnCanceled();

  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<CreateSnapshotPopup>& type);

 private:
  std::string input_text;
};

}  // namespace nibbets
