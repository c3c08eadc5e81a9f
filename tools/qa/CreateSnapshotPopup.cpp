/*
 * Asks for one line of text and reports it through ConfirmedEvent, or gives up through
 * CanceledEvent. Each change of the field goes to OnInputChanged, which keeps the text in
 * input_text and enables the confirm button only while ValidateInput accepts it. The handlers are
 * attached in onEnabled and detached in onDisabled, so they follow the window's visibility.
 */
#include "tools/qa/CreateSnapshotPopup.h"

#include "tools/qa/GameSnapshotController.h"

namespace nibbets {

void CreateSnapshotPopup::describe(Type<CreateSnapshotPopup>& type) {
  type.field("cancel_button", &CreateSnapshotPopup::cancel_button)
      .field("confirm_button", &CreateSnapshotPopup::confirm_button)
      .field("input_field", &CreateSnapshotPopup::input_field)
      .method("Show", &CreateSnapshotPopup::Show);
}

void CreateSnapshotPopup::Show() {
  // Emptied before the window is switched on, because onEnabled reads the field to set the confirm
  // button.
  input_field->setText("");
  object->setActive(true);
  input_field->focus();
}

void CreateSnapshotPopup::OnConfirmed() {
  object->setActive(false);
  ConfirmedEvent(input_text);
}

void CreateSnapshotPopup::OnCanceled() {
  object->setActive(false);
  CanceledEvent();
}

void CreateSnapshotPopup::onEnabled() {
  cancel_button->onClick.add(this, &CreateSnapshotPopup::OnCanceled);
  confirm_button->onClick.add(this, &CreateSnapshotPopup::OnConfirmed);
  input_field->onChanged.add(this, &CreateSnapshotPopup::OnInputChanged);
  // No change event may come before the first key press, so the check runs once by hand. An empty
  // field starts with the button disabled.
  OnInputChanged(input_field->text());
}

void CreateSnapshotPopup::onDisabled() {
  if (!input_field) return;  // the whole window is being destroyed
  cancel_button->onClick.remove(this, &CreateSnapshotPopup::OnCanceled);
  confirm_button->onClick.remove(this, &CreateSnapshotPopup::OnConfirmed);
  input_field->onChanged.remove(this, &CreateSnapshotPopup::OnInputChanged);
}

bool CreateSnapshotPopup::ValidateInput(const std::string& text) { return GameSnapshotController::CanBeNamed(text); }

void CreateSnapshotPopup::OnInputChanged(std::string text) {
  input_text = text;
  confirm_button->setInteractable(ValidateInput(text));
}

}  // namespace nibbets
