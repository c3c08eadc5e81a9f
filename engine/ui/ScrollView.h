#pragma once

#include "engine/types/BoundEvent.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/UiRect.h"

namespace engine {

// A window onto larger content, which a finger pushes along; of several fingers, the last one that has begun to, and when that is lifted, another one. The content
// glides on when it is let go, stands still below a finger, and springs back from beyond its ends. Elements inside it may hand on
// drags that are not meant for them.
class ScrollView : public Component, public DragHandler, public ScrollHandler, public AttentionHandler {
 public:
  Ref<UiRect> content;
  bool horizontal = true;
  bool vertical = true;
  BoundEvent<glm::vec2> onMoved;  // with the new position

  // 0 shows the left or lower end, 1 the right or upper one.
  glm::vec2 position() const;
  void setPosition(glm::vec2 position);
  void setHorizontalPosition(float position) { setPosition({position, this->position().y}); }
  void setVerticalPosition(float position) { setPosition({this->position().x, position}); }
  void stopMotion() { velocity_ = glm::vec2(0); }

  void onCreated() override { UiRect::of(object); }
  void onLate() override;
  void onDisabled() override;
  void onBeginDrag(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onEndDrag(const PointerEvent& event) override;
  void onScroll(const PointerEvent& event) override;
  void onPressLost() override { dragging_ = false; }
  static void describe(Type<ScrollView>& type);

 private:
  UiRect& window() const { return *UiRect::of(object); }
  Rect contentBounds() const;  // in the window's space
  // How far the content, after it has moved by `moved`, still has to move so that no gap is left at the window's
  // edge.
  glm::vec2 gap(glm::vec2 moved = glm::vec2(0)) const;
  void grab(int finger, glm::vec2 place);
  void moveContent(glm::vec2 by);
  bool isHeld() const;  // a finger rests on the view or on an element in it
  void glide(float seconds);

  bool dragging_ = false;
  bool beginning_ = false;  // the drag has begun in this frame
  int finger_ = 0;          // the one that drags
  glm::vec2 grabbedAt_{0};
  glm::vec2 contentStart_{0};
  glm::vec2 lastPosition_{0};
  glm::vec2 velocity_{0};
};

}  // namespace engine
