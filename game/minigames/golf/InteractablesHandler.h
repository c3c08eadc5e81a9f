#pragma once

#include "framework/Prelude.h"
#include "game/minigames/golf/InteractableColor.h"

namespace nibbets::Golf {

// Passes presses of the coloured buttons on to the parts of the level, so that neither has to know the other.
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
