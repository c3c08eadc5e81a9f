#pragma once

#include "engine/types/Type.h"
#include "game/backbone/touches/IClickable.h"
#include "game/backbone/touches/TapOrScroll.h"

namespace nibbets {

// The usual behaviour of things in the house: a tap calls `OnTap`, and a finger that moves further scrolls the house.
class Tappable : public IClickable {
 public:
  // Pixels that still count as a tap. The house scrolls from `HouseTouchController::MAX_CLICK_DISTANCE` on, even if `maxDrag` is larger.
  float maxDrag = 50;

  void OnClickStart(glm::vec3 touchPos) override { touch.Begin(touchPos); }
  void OnClickContinue(glm::vec3 touchPos) override { touch.Continue(touchPos, maxDrag); }
  void OnClickEnd(glm::vec3) override {
    if (touch.IsTap(maxDrag)) OnTap();
  }
  void OnClickCanceled(glm::vec3) override {}
  int GetPriority() override { return 50; }

  static void describe(engine::Type<Tappable>& type) { type.field("maxDrag", &Tappable::maxDrag); }

 protected:
  virtual void OnTap() = 0;
  glm::vec3 TouchedPlace() const { return touch.Place(); }  // on the screen, for things with several parts

 private:
  TapOrScroll touch;
};

}  // namespace nibbets
