#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvent.h"

namespace engine {

// By what its picture is multiplied while a widget is in each of its states.
struct StateColours {
  glm::vec4 normal{1};
  glm::vec4 highlighted{0.96f, 0.96f, 0.96f, 1};
  glm::vec4 pressed{0.86f, 0.86f, 0.86f, 1};
  glm::vec4 selected{1};
  glm::vec4 disabled{0.78f, 0.78f, 0.78f, 0.5f};

  static void describe(Type<StateColours>& type);
};

// A widget that can be pressed, and shows it by tinting its picture. One that is not interactable takes its presses
// and does nothing.
class Selectable : public Component, public PointerDownHandler, public PointerUpHandler, public AttentionHandler {
 public:
  Ref<Graphic> picture;  // the one to tint; without one it is the object's own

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
  // Can it be used now, by this button?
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
