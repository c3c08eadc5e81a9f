#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

// A widget that invokes `onClick` when it is clicked.
class Button : public Selectable, public ClickHandler {
 public:
  BoundEvent<> onClick;

  void onPointerClick(const PointerEvent& event) override {
    if (answers(event)) onClick.invoke();
  }
  static void describe(Type<Button>& type) { type.base<Selectable>().field("onClick", &Button::onClick); }
};

}  // namespace engine
