/*
 * Declares the login form, whose button starts a coroutine that reports through the message line
 * and raises an event on success. The form also listens for the controller's event about missing
 * authentication, but only while it is enabled.
 */
#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "tools/qa/GameSnapshotController.h"

namespace nibbets {

// The login that the snapshot server requires from testers.
class LoginForm : public Component {
 public:
  using Message = GameSnapshotController::Message;
  // Raised before the form hides itself, so listeners run while it is still active.
  Event<> LoggedInEvent;
  Ref<TextInput> username_input, password_input;
  Ref<Button> login_button;
  Ref<Label> info_message;

  void Show() { object->setActive(true); }
  void Show(const Message& message);
  void SetInfoText(const std::string& text, Message::Type type);
  static bool ValidateInput(const std::string& username, const std::string& password);
  // Tied to the life of the form, because Submit uses its widgets again after each wait.
  void OnSubmitForm() { Submit().untilDeathOf(this); }
  void OnNotAuthenticatedAction(Message message) { Show(message); }

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<LoginForm>& type);

 private:
  Async<> Submit();
  void EmptyInputs();
};

}  // namespace nibbets
