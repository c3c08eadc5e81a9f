/*
 * Tints a picture by the state of its element. Pointer events, selection and setters only record a
 * flag or the colours and then call `showState`, which works out the tint anew from all of them,
 * so it does not depend on the order in which they came.
 */
#include "engine/ui/Selectable.h"

namespace engine {

void StateColours::describe(Type<StateColours>& type) {
  type.field("normal", &StateColours::normal)
      .field("highlighted", &StateColours::highlighted)
      .field("pressed", &StateColours::pressed)
      .field("selected", &StateColours::selected)
      .field("disabled", &StateColours::disabled);
}

void Selectable::describe(Type<Selectable>& type) {
  type.property("interactable", &Selectable::isInteractable, &Selectable::setInteractable)
      .property("colours", &Selectable::colours, &Selectable::setColours)
      .field("picture", &Selectable::picture);
}

void Selectable::onCreated() { UiRect::of(object); }
void Selectable::onEnabled() { showState(); }

void Selectable::onDisabled() {
  // Cleared so that an old press or hover does not show again when the component is next enabled.
  pressed_ = hovered_ = selected_ = false;
  showState();
}

void Selectable::setInteractable(bool interactable) {
  // The other flags stay, so an element that is still hovered shows it again once it is
  // interactable.
  interactable_ = interactable;
  showState();
}

void Selectable::setColours(StateColours colours) {
  colours_ = colours;
  showState();
}

void Selectable::onPointerDown(const PointerEvent& event) {
  if (event.button != MouseButton::Left) return;
  pressed_ = true;
  showState();
}

void Selectable::onPointerUp(const PointerEvent&) { onPressLost(); }

void Selectable::onPressLost() {
  pressed_ = false;
  showState();
}

void Selectable::onHovered(bool hovered) {
  hovered_ = hovered;
  showState();
}

void Selectable::onSelected(bool selected) {
  selected_ = selected;
  showState();
}

void Selectable::showState() {
  if (!isAlive()) return;
  const auto shown = picture ? picture : object->get<Graphic>();
  if (!shown) return;
  // The later lines win: an element both selected and hovered is shown as highlighted, and one
  // that is not interactable as disabled, whatever else holds.
  auto colour = selected_ ? colours_.selected : colours_.normal;
  if (hovered_) colour = colours_.highlighted;
  if (pressed_) colour = colours_.pressed;
  if (!interactable_) colour = colours_.disabled;
  shown->setTint(colour);
}

}  // namespace engine
