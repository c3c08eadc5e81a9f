/*
 * Turns a press or drag into a number within a range, and that number into anchors for two child
 * rectangles. Pointer input goes through onDrag to setValue, which clamps and redraws by way of
 * setValueQuietly and then reports a change.
 */
#include "engine/ui/Slider.h"

namespace engine {

void Slider::describe(Type<Slider>& type) {
  type.base<Selectable>()
      .field("fill", &Slider::fill)
      .field("handle", &Slider::handle)
      .property("minimum", &Slider::minimum, &Slider::setMinimum)
      .property("maximum", &Slider::maximum, &Slider::setMaximum)
      .property("value", &Slider::value, &Slider::setValueQuietly)
      .field("onChanged", &Slider::onChanged);
}

void Slider::onEnabled() {
  Selectable::onEnabled();
  show();
}

void Slider::setValue(float value) {
  const float before = value_;
  setValueQuietly(value);
  if (value_ != before) onChanged.invoke(value_);
}

void Slider::setValueQuietly(float value) {
  // The minimum is applied last, so it wins when the range is reversed: with a minimum of 5 and a
  // maximum of 2, a value of 3 becomes 5.
  value_ = std::max(minimum_, std::min(value, maximum_));
  show();
}

void Slider::setMinimum(float minimum) {
  minimum_ = minimum;
  // Clamps the current value again, which can invoke onChanged: in a range up to 10, a value of 2
  // becomes 5 when the minimum rises to 5.
  setValue(value_);
}

void Slider::setMaximum(float maximum) {
  maximum_ = maximum;
  setValue(value_);
}

// An empty or reversed range gives 0, which also avoids a division by zero.
float Slider::share() const { return maximum_ > minimum_ ? (value_ - minimum_) / (maximum_ - minimum_) : 0; }

void Slider::show() {
  const float share = this->share();
  if (fill) fill->setAnchors({0, 0}, {share, 1});
  if (handle) handle->setAnchors({share, 0}, {share, 1});
}

void Slider::onPointerDown(const PointerEvent& event) {
  Selectable::onPointerDown(event);
  onDrag(event);
}

void Slider::onDrag(const PointerEvent& event) {
  if (!answers(event)) return;
  // The handle moves within its parent, which may be narrower than the slider.
  const auto* track = handle && handle->transform->parent() ? handle->transform->parent()->object : object;
  const auto area = UiRect::of(const_cast<SceneObject*>(track));
  const auto bounds = area->rect();
  // The left edge is subtracted because local x counts from the pivot. On a track from -100 to
  // 100, a press at 50 gives 150 / 200, so 0.75 of the range; presses beyond the ends are clamped
  // by setValue.
  if (bounds.width > 0) setValue(minimum_ + (area->localPoint(event.position).x - bounds.x) / bounds.width * (maximum_ - minimum_));
}

}  // namespace engine
