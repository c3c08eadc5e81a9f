#pragma once

#include <map>

#include "game/backbone/touches/ISceneTouchController.h"
#include "game/house/HouseScroll.h"

namespace nibbets {

// Handles the fingers in the house: they tap things, drag them about, or scroll the house. The camera follows the dragged
// things.
class HouseTouchController : public ISceneTouchController {
 public:
  static constexpr int RAYCAST_HIT_BUFFER = 8;
  static constexpr float RAYCAST_DISTANCE = 50;
  static constexpr float MAX_CLICK_DISTANCE = 25;  // a finger that moves further, in pixels of `Screen::fingerWay`, drags or scrolls

  void TouchBegin(TouchInput& touch) override;
  void TouchContinue(TouchInput& touch, TouchPhase phase) override;
  void TouchEnd(TouchInput& touch) override;
  void TouchCancel(TouchInput& touch) override;
  void AssignDragObjectToTouch(TouchInput& touchInput, Ref<Transform> dragObject) override;
  void ChangeTouchToCameraScroll(TouchInput&) override {}  // the type of the touch says enough
  bool isDraggingObjects() const;

 private:
  using Hits = std::vector<Ref<Transform>>;
  static Hits SolidHits(glm::vec2 screenPoint);
  static Hits FlatHits(glm::vec2 screenPoint, unsigned mask);
  static void ChooseObjects(TouchInput& touch);
  void ForgetLostTouches(const TouchInput& beginning);
  bool ReleaseLostThings(const TouchInput& beginning);

  void ContinueClick(TouchInput& touch, TouchPhase phase);
  static bool IsMovement(const TouchInput& touch) { return touch.clickDistanceMoved > MAX_CLICK_DISTANCE; }
  void ClickBecomesMovement(TouchInput& touch, TouchPhase phase);
  bool IsStillUnderFinger(const TouchInput& touch) const;
  void CancelClick(TouchInput& touch);

  bool StartDrag(TouchInput& touch, Ref<Transform> dragObject);
  void EndDrag(TouchInput& touch, bool cancel);
  void FollowRemainingObjects();
  void UpdateDragFlags() const;

  void ContinueScroll(TouchInput& touch, TouchPhase phase);
  void EndScroll(const TouchInput& touch);

  // Dragged things are children of the active camera, so that they move along with the view.
  void TakeObjectsOffCamera() const;
  void PutObjectsUnderCamera() const;
  static std::size_t CountDrags();

  std::map<int, Ref<IClickable>> pressedThings;  // by finger, while the touch may still become a tap
  HouseScroll scroll;
  std::map<std::uint64_t, Ref<Transform>> originalDragObjectParents;
  bool draggingObject = false;
  std::vector<Ref<Transform>> draggingObjects;
};

}  // namespace nibbets
