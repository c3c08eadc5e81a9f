#include "framework/privacy/PrivacyPolicyPopupController.h"

#include "framework/privacy/PrivacyPolicyController.h"

namespace nibbets {

Ref<PrivacyPolicyCallbacks> PrivacyPolicyPopupController::Part(const std::string& name) {
  const auto part = findObject(name);
  if (part) return part->add<PrivacyPolicyCallbacks>();
  Log::error("PrivacyPolicyPopupController::onStarted: there is no object \"" + name + "\"");
  return {};
}

void PrivacyPolicyPopupController::onStarted() {
  object->surviveSceneChanges();
  if (auto background = Part("PrivacyPolicyPopupBackground")) background->action_callback = [this] { destroy(object); };
  Part("PrivacyPolicyPopupMain");  // the main part has no action, but keeps taps from reaching the background
  if (auto close = Part("PrivacyPolicyPopupBtnClose")) {
    close->action_callback = [this, close] { PlayButton(close); };
    close->anim_completed_callback = [this] { OnCloseAnimEnd(); };
  }
  if (auto again = Part("PrivacyPolicyPopupBtnTryAgain")) {
    again->action_callback = [this, again] { PlayButton(again); };
    again->anim_completed_callback = [this] { OnTryAgainAnimEnd(); };
  }
}

// The animation of the click calls `OnAnimationEnd`; for a button without an animation it is called at once.
void PrivacyPolicyPopupController::PlayButton(Ref<PrivacyPolicyCallbacks> button) {
  if (const auto sound = button->object->get<AudioSource>()) sound->play();
  if (const auto animator = button->object->get<Animator>())
    animator->setTrigger("Click");
  else
    button->OnAnimationEnd();
}

void PrivacyPolicyPopupController::OnTryAgainAnimEnd() {
  PrivacyPolicyController::Show();
  destroy(object);
}

void PrivacyPolicyPopupController::OnCloseAnimEnd() { destroy(object); }

}  // namespace nibbets
