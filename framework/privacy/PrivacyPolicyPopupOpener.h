#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Opens the privacy pop-up. The pop-up destroys itself when it is closed, so each opening creates a new one.
class PrivacyPolicyPopupOpener : public Component {
 public:
  Ref<SceneObject> popup;
  void Show() {
    if (!shown) shown = instantiate(popup);
  }
  static void describe(Type<PrivacyPolicyPopupOpener>& type) {
    type.field("popup", &PrivacyPolicyPopupOpener::popup).method("Show", &PrivacyPolicyPopupOpener::Show);
  }

 private:
  Ref<SceneObject> shown;
};

}  // namespace nibbets
