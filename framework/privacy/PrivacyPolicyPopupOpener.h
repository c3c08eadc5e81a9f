#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Brings up the privacy pop-up, anew each time: it takes itself away.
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
