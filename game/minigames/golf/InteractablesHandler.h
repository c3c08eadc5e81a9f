#pragma once

#include "framework/Prelude.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

// Carries presses from the coloured buttons to the parts of the level, which know nothing of each other.
class InteractablesHandler : public Component {
 public:
  static inline Single<InteractablesHandler> Instance;
  static inline StaticEvent<InteractableColor> OnButtonDown, OnButtonUp;

  void CallEventDown(InteractableColor color) { OnButtonDown(color); }
  void CallEventUp(InteractableColor color) { OnButtonUp(color); }

  void onCreated() override { Instance.claim(this); }
  static void describe(Type<InteractablesHandler>&) {}
};

}  // namespace nibbets::Golf
