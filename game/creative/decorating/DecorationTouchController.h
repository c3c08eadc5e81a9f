#pragma once

#include <map>

#include "game/backbone/touches/ISceneTouchController.h"
#include "game/creative/decorating/DecorationDraggable.h"
#include "game/creative/decorating/DecorationUIButton.h"
#include "game/house/HouseScroll.h"

namespace nibbets {

class DecoratableButton;

// What fingers do while the house is decorated: choose a surface by its button, push the house along, swipe over the window
// for other patterns, or pull a pattern out of it.
class DecorationTouchController : public ISceneTouchController {
 public:
  // All in pixels of `Screen::fingerWay`.
  static constexpr float UI_DRAG_DIST_THRESHOLD = 200;  // up or down
  static constexpr float PULL_DISTANCE = 30;            // sideways
  static constexpr float MAX_CLICK_DISTANCE = 45;
  static constexpr int RAYCAST_HIT_BUFFER = 8;

  explicit DecorationTouchController(Ref<DecorationDraggable> draggable = {}) : draggable(draggable) {}

  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput& touch, TouchPhase phase) override;
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput& touch) override;
  void AssignDragObjectToTouch(TouchInput&, Ref<Transform>) override { RefuseCall("AssignDragObjectToTouch"); }
  void ChangeTouchToCameraScroll(TouchInput&) override { RefuseCall("ChangeTouchToCameraScroll"); }

 private:
  static void RefuseCall(const std::string& name);
  void BeginOnInterface(TouchInput& touch, const std::vector<Ref<SceneObject>>& elements);
  static Ref<DecoratableButton> ButtonAt(glm::vec2 screenPoint);

  void ContinueClick(TouchInput& touch);
  void Scroll(TouchInput& touch, TouchPhase phase);
  static void SwitchTab(const TouchInput& touch);

  bool IsPulling() const;
  bool IsPull(const TouchInput& touch) const;
  void StartPull(TouchInput& touch);
  void EndPull();

  int mainFingerID = -1;  // the finger that pulls a pattern
  HouseScroll scroll;
  Ref<DecorationDraggable> draggable;
  std::map<int, Ref<DecorationUIButton>> pressedPatterns;  // by finger
};

}  // namespace nibbets
