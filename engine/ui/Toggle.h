#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

// A widget that is on or off, and changes at each click.
class Toggle : public Selectable, public ClickHandler {
 public:
  Ref<Graphic> mark;  // visible while the toggle is on
  BoundEvent<bool> onChanged;

  bool isOn() const { return on_; }
  void setOn(bool on);  // `onChanged` is invoked only when the value differs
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
