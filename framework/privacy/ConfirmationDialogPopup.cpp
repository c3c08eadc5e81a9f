/*
 * Fills in the question and shows it, then runs the action of the pressed button and hides the
 * popup again.
 */
#include "framework/privacy/ConfirmationDialogPopup.h"

namespace nibbets {

void ConfirmationDialogPopup::describe(Type<ConfirmationDialogPopup>& type) {
  type.field("label", &ConfirmationDialogPopup::label)
      .field("cancel_label", &ConfirmationDialogPopup::cancel_label)
      .field("confirm_label", &ConfirmationDialogPopup::confirm_label)
      .method("Cancel", &ConfirmationDialogPopup::Cancel)
      .method("Confirm", &ConfirmationDialogPopup::Confirm);
}

void ConfirmationDialogPopup::Present(const std::string& text, const std::string& cancel, const std::string& confirm, Action onCancel,
                                      Action onConfirm) {
  label->setText(text);
  cancel_label->setText(cancel);
  confirm_label->setText(confirm);
  // Both actions are replaced, so one left over from an earlier question cannot run for this one.
  on_cancel = std::move(onCancel);
  on_confirm = std::move(onConfirm);
  object->setActive(true);
}

void ConfirmationDialogPopup::Answer(Action& action) {
  // The action is emptied before it runs, so a second press does not repeat it. An empty action
  // just closes the popup.
  if (const auto chosen = std::exchange(action, nullptr)) chosen();
  object->setActive(false);
}

}  // namespace nibbets
