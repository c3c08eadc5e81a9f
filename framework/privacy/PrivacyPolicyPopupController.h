#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/motion/Animator.h"
#include "engine/ui/PointerEvent.h"
#include "framework/Prelude.h"

namespace nibbets {

// Calls back when a part of the pop-up is tapped, and when the animation of the tap has ended.
class PrivacyPolicyCallbacks : public Component, public ClickHandler {
 public:
  std::function<void()> action_callback, anim_completed_callback;
  void onPointerClick(const PointerEvent&) override {
    if (action_callback) action_callback();
  }
  void OnAnimationEnd() {
    if (anim_completed_callback) anim_completed_callback();
  }
  static void describe(Type<PrivacyPolicyCallbacks>& type) { type.method("OnAnimationEnd", &PrivacyPolicyCallbacks::OnAnimationEnd); }
};

// Offers to try again when the privacy policy could not be shown.
class PrivacyPolicyPopupController : public Component {
 public:
  void onStarted() override;
  static void describe(Type<PrivacyPolicyPopupController>& type) { (void)type; }

 private:
  Ref<PrivacyPolicyCallbacks> Part(const std::string& name);
  void PlayButton(Ref<PrivacyPolicyCallbacks> button);
  void OnTryAgainAnimEnd();
  void OnCloseAnimEnd();
};

}  // namespace nibbets
