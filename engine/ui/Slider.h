#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/Selectable.h"

namespace engine {

// Shows a number within a range as a bar with a handle that can be dragged; without a handle, it is a progress bar.
// `fill` and `handle` are children of the slider and move by their anchors.
class Slider : public Selectable, public DragHandler {
 public:
  Ref<UiRect> fill;
  Ref<UiRect> handle;
  BoundEvent<float> onChanged;

  float value() const { return value_; }
  void setValue(float value);  // clamps to the range; `onChanged` is invoked only when the value differs
  void setValueQuietly(float value);
  float minimum() const { return minimum_; }
  void setMinimum(float minimum);
  float maximum() const { return maximum_; }
  void setMaximum(float maximum);
  float share() const;  // 0 at the minimum, 1 at the maximum

  void onEnabled() override;
  void onPointerDown(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  bool dragsAtOnce() const override { return true; }
  static void describe(Type<Slider>& type);

 private:
  void show();

  float minimum_ = 0;
  float maximum_ = 1;
  float value_ = 0;
};

}  // namespace engine
