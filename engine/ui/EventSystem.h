#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/UiRect.h"

namespace engine {

// Turns what fingers, mouse and wheel do into events for the interface elements under them. A scene has one event
// system; without it nothing can be pressed, and a second one waits until the first is gone. When it is disabled, it
// forgets the presses in progress.
class EventSystem : public Component {
 public:
  float dragBegins = 30;  // the finger's way between the press and the start of a drag

  // All elements that receive hits under a point of the screen, the topmost first. Also works while the event system
  // is disabled.
  std::vector<Ref<SceneObject>> elementsUnder(glm::vec2 screenPoint) const;
  // True when this finger, or the mouse for 0, is over an element of the interface.
  bool isPointerOverInterface(int pointer = 0) const;

  // The element that the player pressed last, such as the text field that is typed into.
  Ref<SceneObject> selected() const { return selected_; }
  void select(Ref<SceneObject> object);

  // For elements that turn into something else below the fingers. Neither an up nor a click follows.
  void forgetPresses();

  void onFrame() override;
  void onDisabled() override { forgetPresses(); }
  static void describe(Type<EventSystem>& type);

 private:
  struct Press {
    PointerEvent event;
    Ref<SceneObject> pressed;    // got the pointer-down event, and gets the up
    Ref<SceneObject> clickable;  // gets a click when the pointer is released over it
    Ref<UiRect> touched;         // the element below the finger, part of all these
    glm::vec2 spot{0};           // where it was touched, in its own space
    Ref<SceneObject> dragged;
    bool dragging = false;
  };

  void followTouches();
  void followButton(MouseButton button);
  void followWheel();
  void followHover();
  void press(int pointer, MouseButton button, glm::vec2 position);
  void move(int pointer, glm::vec2 position);
  void release(int pointer, glm::vec2 position, bool mayClick);
  Press* find(int pointer);
  bool isOver(const Press& press, glm::vec2 position) const;
  Ref<SceneObject> topmostAt(glm::vec2 position) const;

  std::vector<Press> presses_;
  Ref<SceneObject> selected_;
  Ref<SceneObject> hovered_;
  glm::vec2 mouse_{0};
};

}  // namespace engine
