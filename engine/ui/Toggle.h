#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

// Is on or off, and changes at each click.
class Toggle : public Selectable, public ClickHandler {
 public:
  Ref<Graphic> mark;  // shown while it is on
  BoundEvent<bool> onChanged;

  bool isOn() const { return on_; }
  void setOn(bool on);  // tells only when it changes
  void setOnQuietly(bool on);

  void onEnabled() override;
  void onPointerClick(const PointerEvent& event) override {
    if (answers(event)) setOn(!on_);
  }
  static void describe(Type<Toggle>& type);

 private:
  bool on_ = false;
};

}  // namespace engine
