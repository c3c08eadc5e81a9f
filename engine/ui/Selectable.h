#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// The colours that a widget's picture is multiplied by in each state.
struct StateColours {
  glm::vec4 normal{1};
  glm::vec4 highlighted{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 pressed{0.86f, 0.86f, 0.86f, 1};
  glm::vec4 selected{1};
  glm::vec4 disabled{0.78f, 0.78f, 0.78f, 0.5f};

  static void describe(Type<StateColours>& type);
};

// A widget that can be pressed, and shows this by tinting its picture. A widget that is not interactable still takes
// presses, but does not react.
class Selectable : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  Ref<Graphic> picture;  // the graphic to tint; by default the one on the widget's own object

  bool isInteractable() const { return interactable_; }
  void setInteractable(bool interactable);
  const StateColours& colours() const { return colours_; }
  void setColours(StateColours colours);

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onHovered(bool hovered) override;
  void onSelected(bool selected) override;
  void onPressLost() override;
  static void describe(Type<Selectable>& type);

 protected:
  // True when the widget reacts to this event: only to the left button or a finger, and only while interactable.
  bool answers(const PointerEvent& event) const { return isActive() && interactable_ && event.button == MouseButton::Left; }
  bool isPressed() const { return pressed_; }
  bool isSelected() const { return selected_; }

 private:
  void showState();

  StateColours colours_;
  bool interactable_ = true;
  bool pressed_ = false;
  bool hovered_ = false;
  bool selected_ = false;
};

}  // namespace engine
