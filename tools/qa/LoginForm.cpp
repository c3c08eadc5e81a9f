/*
 * Takes a name and a password, asks the snapshot server for a session and reports the outcome in
 * the form's message line. Submit does this as a coroutine: it checks the inputs, waits for
 * GameSnapshotController::Authenticate and then handles each status. On success it raises
 * LoggedInEvent and hides the form. Enabling and disabling both clear the inputs and the message,
 * so a password does not stay in the form.
 */
#include "tools/qa/LoginForm.h"

#include "engine/text/TextTools.h"

namespace nibbets {

void LoginForm::describe(Type<LoginForm>& type) {
  type.field("username_input", &LoginForm::username_input)
      .field("password_input", &LoginForm::password_input)
      .field("login_button", &LoginForm::login_button)
      .field("info_message", &LoginForm::info_message);
}

void LoginForm::onCreated() { login_button->onClick.add(this, &LoginForm::OnSubmitForm); }

void LoginForm::onEnabled() {
  GameSnapshotController::NotAuthenticatedActionEvent.add(this, &LoginForm::OnNotAuthenticatedAction);
  EmptyInputs();
  SetInfoText("", Message::Type::Info);
}

void LoginForm::onDisabled() {
  // Must stay paired with the add in onEnabled, or a form that is shown again would be registered
  // twice.
  GameSnapshotController::NotAuthenticatedActionEvent.remove(this, &LoginForm::OnNotAuthenticatedAction);
  if (!info_message) return;  // the whole form is being destroyed
  EmptyInputs();
  SetInfoText("", Message::Type::Info);
}

void LoginForm::EmptyInputs() {
  for (auto* input : {&username_input, &password_input}) (*input)->setText("");
}

void LoginForm::Show(const Message& message) {
  SetInfoText(message.text, message.type);
  Show();
}

void LoginForm::SetInfoText(const std::string& text, Message::Type type) {
  info_message->setText(text);
  info_message->setColour(Message::GetTextColor(type));
}

bool LoginForm::ValidateInput(const std::string& username, const std::string& password) {
  // Trimming serves only this check: a name of blanks is refused, but Submit sends the inputs just
  // as they were typed.
  return !TextTools::trimmed(username).empty() && !TextTools::trimmed(password).empty();
}

Async<> LoginForm::Submit() {
  // Copied before the wait, because the inputs can change or be emptied while the request runs.
  const auto username = username_input->text(), password = password_input->text();
  SetInfoText("Authenticating...", Message::Type::Info);
  if (!ValidateInput(username, password)) {
    SetInfoText("Username/password cannot be empty.", Message::Type::Error);
    co_return;
  }
  std::optional<LoginResponse> response;
  try {
    response = co_await GameSnapshotController::Authenticate(username, password);
  } catch (const std::exception& error) {
    // The response stays empty, so an unreadable answer ends in the same message as an empty one.
    Log::error(std::string("The answer to the login cannot be read: ") + error.what());
  }
  if (!response) {
    SetInfoText("Failed communicating with server.", Message::Type::Error);
  } else if (response->status == BaseResponse::STATUS_SUCCESS) {
    SetInfoText("Authenticated successfully.", Message::Type::Success);
    LoggedInEvent();
    // Keeps the success message visible for half a second, since hiding the form clears it.
    co_await milliseconds(500);
    object->setActive(false);
  } else if (response->status == BaseResponse::STATUS_FAILED) {
    SetInfoText("Authentication failed.", Message::Type::Error);
    // Only a refused login empties the inputs; after a communication failure the tester can submit
    // them again.
    EmptyInputs();
  } else {
    SetInfoText("Unhandled response from server.", Message::Type::Error);
    Log::warning("Unhandled login response with status: " + response->status);
  }
}

}  // namespace nibbets
