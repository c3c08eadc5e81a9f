/*
 * Turns each touch into a tap, a carried thing or a scroll of the house. `TouchBegin` looks at
 * what lies under the finger and sets the touch's type, on which the later handlers act; a `CLICK`
 * that counts as movement becomes an `OBJECT_DRAG` or a `CAMERA_SCROLL` in `ClickBecomesMovement`.
 * Carried things hang under the active camera to go along with the view, so cameras are switched
 * between `TakeObjectsOffCamera` and `PutObjectsUnderCamera`. `draggingObjects` is the shared list
 * of what is carried, from which `EndDrag` brings the camera and the flags in `HouseCreatures` up
 * to date.
 */
#include "game/house/HouseTouchController.h"

#include <algorithm>

#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/creatures/Animal.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCreatures.h"
#include "game/house/purse/CollectibleReward.h"

namespace nibbets {
namespace {

// The ray runs from here towards greater z, so a smaller z is nearer to the player.
constexpr float kRayStart = -20;
constexpr unsigned kAllButBackground = ~(1u << GlobalConstants::Background);
using TOUCH_TYPE = TouchInput::TOUCH_TYPE;

glm::vec3 WorldPoint(glm::vec2 screenPoint) { return Camera::main()->screenToWorld({screenPoint, 0}); }

bool IsOverInterface(glm::vec2 screenPoint) {
  const auto& references = CanvasReferences::Instance;
  return references && references->eventSystem && !references->eventSystem->elementsUnder(screenPoint).empty();
}

// False once `TouchControls` has forgotten this touch, which happens when the touched thing opens a window.
bool IsTracked(const TouchInput& touch) {
  const auto& touches = TouchControls::Instance->activeTouches;
  const auto found = touches.find(touch.touch.finger);
  return found != touches.end() && found->second.get() == &touch;
}

// Compares transforms, because `draggingObjects` holds transforms while a touch holds an
// `IDraggable`.
bool IsDraggedByFinger(const Ref<Transform>& object) {
  const auto& touches = TouchControls::Instance->activeTouches;
  return std::any_of(touches.begin(), touches.end(), [&](auto& entry) {
    const auto& [finger, touch] = entry;
    return touch->type == TOUCH_TYPE::OBJECT_DRAG && touch->dragObject && Ref<Transform>(touch->dragObject->GetTransform()) == object;
  });
}

}  // namespace

// ---- What lies under a finger

HouseTouchController::Hits HouseTouchController::SolidHits(glm::vec2 screenPoint) {
  Hits hits;
  const auto start = glm::vec3(glm::vec2(WorldPoint(screenPoint)), kRayStart);
  for (auto& hit : Physics3D::rayAll(start, {0, 0, 1}, RAYCAST_DISTANCE, kAllButBackground, Triggers::Include, RAYCAST_HIT_BUFFER))
    hits.push_back(hit.object->transform);
  return hits;
}

HouseTouchController::Hits HouseTouchController::FlatHits(glm::vec2 screenPoint, unsigned mask) {
  Hits hits;
  for (auto& hit : Physics2D::point(WorldPoint(screenPoint), mask, RAYCAST_HIT_BUFFER)) hits.push_back(hit.object->transform);
  return hits;
}

// Chooses the nearest draggable thing under the finger, and among the clickable things up to there the one with the best
// (lowest) priority.
void HouseTouchController::ChooseObjects(TouchInput& touch) {
  auto hits = SolidHits(touch.touch.position);
  const auto flat = FlatHits(touch.touch.position, kAllButBackground);
  hits.insert(hits.end(), flat.begin(), flat.end());
  // Rewards are drawn in front of everything else, so they are also hit first.
  const auto depth = [](const Ref<Transform>& hit) { return hit->object->get<CollectibleReward>() ? kRayStart : hit->position().z; };
  // Solid and flat hits come from separate queries, so they need one common order. The sort is
  // stable: at equal depth, solid hits stay before flat ones.
  std::stable_sort(hits.begin(), hits.end(), [&](auto& a, auto& b) { return depth(a) < depth(b); });

  for (auto& hit : hits) {
    if (touch.dragObject && touch.clickObject) return;
    const auto clickable = hit->object->get<IClickable>();
    // Read before this hit can become the draggable, so a thing that is both draggable and
    // clickable still competes by priority. For example, A is clickable with priority 5, and B
    // behind it is draggable and clickable with priority 2: B becomes both, and anything behind B
    // is ignored. If the nearest draggable is reached before any clickable, the first clickable
    // from there on is taken.
    const bool hadDraggable = static_cast<bool>(touch.dragObject);
    if (!hadDraggable) touch.dragObject = hit->object->get<IDraggable>();
    const bool isBetter = clickable && (!touch.clickObject || (!hadDraggable && clickable->GetPriority() < touch.clickObject->GetPriority()));
    if (isBetter) touch.clickObject = clickable;
    if (touch.dragObject || touch.clickObject) touch.type = TOUCH_TYPE::CLICK;
  }
}

// Some windows make `TouchControls` forget all touches without `TouchEnd`. Things that were being dragged then are let go when
// the next touch begins.
void HouseTouchController::ForgetLostTouches(const TouchInput& beginning) {
  // A copy, because `EndDrag` removes entries from `draggingObjects` during the loop.
  const auto objects = draggingObjects;
  for (auto& object : objects) {
    if (object && IsDraggedByFinger(object)) continue;
    // The made-up touch lies where the thing itself is on the screen, so the thing is let go there
    // and not at the new finger. If the thing has been destroyed, the touch carries nothing, and
    // `EndDrag` just tidies the list, the camera and the flags.
    TouchInput lost(object ? Touch{beginning.touch.finger, glm::vec2(Camera::main()->worldToScreen(object->position()))} : beginning.touch);
    if (object) lost.dragObject = object->object->get<IDraggable>();
    EndDrag(lost, true);
  }
}

// Releases the things whose touches were forgotten, or they would look pressed for ever. Returns true if the beginning touch belongs to
// a finger that has rested on one of them.
bool HouseTouchController::ReleaseLostThings(const TouchInput& beginning) {
  const int finger = beginning.touch.finger;
  // Has to be worked out before the loop, which erases this finger's entry.
  const bool hasRested = pressedThings.contains(finger) && beginning.touch.phase != TouchPhase::Began;
  const auto things = pressedThings;
  for (auto& [other, thing] : things) {
    // Another finger's thing stays pressed while its touch is still known. The beginning finger's
    // old entry is released in any case, since a new touch replaces it.
    if (other != finger && TouchControls::Instance->activeTouches.contains(other)) continue;
    pressedThings.erase(other);
    if (thing) thing->OnClickCanceled(beginning.Position());
  }
  return hasRested;
}

void HouseTouchController::TouchBegin(TouchInput& touch) {
  // Both clean-ups come before the check for the interface, so a touch that lands on a button also
  // frees what was lost.
  ForgetLostTouches(touch);
  const bool hasRested = ReleaseLostThings(touch);
  if (IsOverInterface(touch.touch.position)) {
    touch.type = TOUCH_TYPE::UI;
    return;
  }
  // A finger that has already swiped, while touches were disabled, neither taps nor takes anything.
  if (!IsMovement(touch)) ChooseObjects(touch);
  // A thumb that is lifted beside an open bubble must not open another one. The second of two taps on a reward only picks up other rewards.
  const bool isReward = touch.clickObject && touch.clickObject->GetTransform()->object->get<CollectibleReward>();
  if (hasRested || touch.touch.rests() || (touch.touch.isSecondTap && !isReward)) touch.clickObject = {};
  // A touch whose `clickObject` was just dropped can still be a `CLICK`: it can pick up its
  // `dragObject` or, without one, scroll the house.
  if (touch.type != TOUCH_TYPE::CLICK) touch.type = TOUCH_TYPE::CAMERA_SCROLL;
  if (touch.clickObject) {
    // Noted before the call, because `OnClickStart` may open a window that makes `TouchControls`
    // forget this touch. `ReleaseLostThings` then finds the thing here.
    pressedThings[touch.touch.finger] = touch.clickObject;
    touch.clickObject->OnClickStart(touch.Position());
  }
}

void HouseTouchController::TouchContinue(TouchInput& touch, TouchPhase phase) {
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG && !touch.dragObject) {  // the dragged creature has grown up, or the dragged food was eaten
    EndDrag(touch, true);
    touch.type = TOUCH_TYPE::NONE;
  }
  if (touch.type == TOUCH_TYPE::CAMERA_SCROLL) ContinueScroll(touch, phase);
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG && touch.dragObject) touch.dragObject->OnDragContinue(touch.Position(), phase);
  // Comes last, so a click that becomes a drag gets `OnDragStart` in this frame and its first
  // `OnDragContinue` in the next one.
  if (touch.type == TOUCH_TYPE::CLICK) ContinueClick(touch, phase);
}

// The last stretch of a quick swipe comes together with its end. Carried things stay where they were before it, or they would be
// thrown far away, but hear where the finger was lifted.
void HouseTouchController::TouchEnd(TouchInput& touch) {
  const bool moves = touch.frameDeltaPosition != glm::vec2(0) && touch.DragThresholdCalcs() >= TouchControls::DRAG_THRESHOLD;
  const auto phase = moves ? TouchPhase::Moved : TouchPhase::Stationary;
  // A quick swipe may still be a `CLICK` when the finger is lifted. It is converted first, so that
  // the checks below finish it as a scroll or a drag and it does not count as a tap.
  if (touch.type == TOUCH_TYPE::CLICK && IsMovement(touch)) ClickBecomesMovement(touch, phase);
  if (touch.type == TOUCH_TYPE::CAMERA_SCROLL) {
    ContinueScroll(touch, phase);
    EndScroll(touch);
  }
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG) EndDrag(touch, false);
  // Removed before `OnClickEnd`, so a tap that ended normally is not cancelled later as a lost
  // one.
  pressedThings.erase(touch.touch.finger);
  if (touch.type != TOUCH_TYPE::CLICK) return;
  if (touch.clickObject) touch.clickObject->OnClickEnd(touch.Position());
  // `ContinueClick` may already have scrolled the house with a finger that had nothing to carry,
  // so that scroll has to end, too.
  if (!touch.dragObject) EndScroll(touch);
}

void HouseTouchController::TouchCancel(TouchInput& touch) {
  if (touch.type == TOUCH_TYPE::CAMERA_SCROLL) EndScroll(touch);
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG) EndDrag(touch, true);
  if (touch.type != TOUCH_TYPE::CLICK) return;
  CancelClick(touch);
  if (!touch.dragObject) EndScroll(touch);
}

// ---- Taps

void HouseTouchController::CancelClick(TouchInput& touch) {
  pressedThings.erase(touch.touch.finger);
  if (touch.clickObject) touch.clickObject->OnClickCanceled(touch.Position());
}

void HouseTouchController::ContinueClick(TouchInput& touch, TouchPhase phase) {
  if (touch.clickObject) touch.clickObject->OnClickContinue(touch.Position());
  // `OnClickContinue` may have opened a window. A forgotten touch must not start a drag or a
  // scroll after that.
  if (!IsTracked(touch)) return;
  if (IsMovement(touch))
    ClickBecomesMovement(touch, phase);
  else if (!touch.dragObject)
    ContinueScroll(touch, phase);
}

void HouseTouchController::ClickBecomesMovement(TouchInput& touch, TouchPhase phase) {
  CancelClick(touch);
  // `StartDrag` is asked last because it already registers the thing as carried. If the thing has
  // walked away, cannot be interrupted or is held by another finger, the touch scrolls the house
  // instead.
  if (touch.dragObject && IsStillUnderFinger(touch) && StartDrag(touch, touch.dragObject->GetTransform())) {
    touch.type = TOUCH_TYPE::OBJECT_DRAG;
    touch.dragObject->OnDragStart(touch.Position());
    return;
  }
  touch.type = TOUCH_TYPE::CAMERA_SCROLL;
  ContinueScroll(touch, phase);
}

// A creature may have walked out from under the finger and then stays where it is. Food is always picked up.
bool HouseTouchController::IsStillUnderFinger(const TouchInput& touch) const {
  const Ref<Transform> wanted = touch.dragObject->GetTransform();
  if (wanted->object->get<Food>()) return true;
  for (auto point : {touch.originalTouchPos, touch.touch.position})
    for (auto& hits : {SolidHits(point), FlatHits(point, Layers::kAllButIgnored)})
      if (std::find(hits.begin(), hits.end(), wanted) != hits.end()) return true;
  return false;
}

// ---- Carrying things

bool HouseTouchController::isDraggingObjects() const {
  return std::any_of(draggingObjects.begin(), draggingObjects.end(), [](auto& object) { return static_cast<bool>(object); });
}

std::size_t HouseTouchController::CountDrags() {
  const auto& touches = TouchControls::Instance->activeTouches;
  return static_cast<std::size_t>(
      std::count_if(touches.begin(), touches.end(), [](auto& entry) { return entry.second->type == TOUCH_TYPE::OBJECT_DRAG; }));
}

void HouseTouchController::TakeObjectsOffCamera() const {
  for (auto& object : draggingObjects)
    if (object) object->setParent({});
}

// Without an active camera, the things stay where `TakeObjectsOffCamera` left them, without a
// parent.
void HouseTouchController::PutObjectsUnderCamera() const {
  const auto camera = CameraController::Instance ? CameraController::Instance->GetActiveCam() : Ref<VirtualCamera>();
  for (auto& object : draggingObjects)
    if (object && camera) object->setParent(camera->transform);
}

bool HouseTouchController::StartDrag(TouchInput& touch, Ref<Transform> dragObject) {
  const auto draggable = dragObject ? dragObject->object->get<IDraggable>() : Ref<IDraggable>();
  // Both refusals come before any change, so the touch, the list and the camera stay as they were.
  // The loop below keeps two fingers from carrying the same thing.
  if (!draggable || !draggable->IsInterruptible(true)) return false;
  for (auto& [finger, other] : TouchControls::Instance->activeTouches)
    if (other.get() != &touch && other->type == TOUCH_TYPE::OBJECT_DRAG && other->dragObject == draggable) return false;

  touch.dragObject = draggable;
  if (std::find(draggingObjects.begin(), draggingObjects.end(), dragObject) == draggingObjects.end()) draggingObjects.push_back(dragObject);
  // The parent kept for `EndDrag` is empty, so a thing that is let go stands free in the scene and
  // does not stay under a camera.
  originalDragObjectParents[dragObject.id()] = {};
  if (!CameraController::Instance) return true;
  TakeObjectsOffCamera();
  // Read before the flag is set: the first thing gets the follow camera, and a further one, taken
  // while the first is still held, gets the group camera for the whole list.
  const bool isSecondDrag = draggingObject;
  draggingObject = true;
  if (isSecondDrag)
    CameraController::Instance->SwapToGroupCam(draggingObjects, true);
  else
    CameraController::Instance->SwapToFollowCam(dragObject, true);
  PutObjectsUnderCamera();
  return true;
}

void HouseTouchController::EndDrag(TouchInput& touch, bool cancel) {
  if (touch.dragObject) {
    const Ref<Transform> object = touch.dragObject->GetTransform();
    const auto parent = originalDragObjectParents.find(object.id());
    // The thing leaves the camera before it hears of the end, so its handler finds it in the
    // scene.
    if (parent != originalDragObjectParents.end()) {
      object->setParent(parent->second);
      originalDragObjectParents.erase(parent);
    }
    if (cancel)
      touch.dragObject->OnDragCanceled(touch.Position());
    else
      touch.dragObject->OnDragEnd({touch.lastTouchPos, 0});
    // The thing must be off the list before the steps below, or it would be put under the camera
    // again and still count for the flags. The next `erase_if` also drops things that were
    // destroyed while carried.
    std::erase(draggingObjects, object);
    if (CameraController::Instance) CameraController::Instance->RemoveFromFollowGroup(object);
  }
  std::erase_if(draggingObjects, [](auto& object) { return !object; });
  TakeObjectsOffCamera();
  FollowRemainingObjects();
  PutObjectsUnderCamera();
  UpdateDragFlags();
}

void HouseTouchController::FollowRemainingObjects() {
  if (draggingObjects.empty()) draggingObject = false;
  const auto& camera = CameraController::Instance;
  if (!camera) return;
  if (draggingObjects.empty()) {
    camera->SwapToStandardCam(true);
  } else if (draggingObjects.size() == 1) {
    // Read before the group is cleared below. If its first member is gone, the camera follows the
    // thing that is left in `draggingObjects`. Letting go of one of three things keeps the group
    // camera; letting go of another leads here.
    const auto members = camera->GetTargetGroupMembers();
    camera->SwapToFollowCam(members.empty() || !members.front() ? draggingObjects.front() : members.front(), true);
    camera->ClearTargetGroup();
  } else {
    camera->SwapToGroupCam(camera->GetTargetGroupMembers(), true);
  }
}

void HouseTouchController::UpdateDragFlags() const {
  if (!HouseCreatures::Instance) return;
  auto& house = *HouseCreatures::Instance;
  // The flags are rebuilt from what is still carried. When one of two kids is let go,
  // `isKidBeingDragged` therefore stays true.
  house.isNibbetBeingDragged = house.isAdultBeingDragged = house.isKidBeingDragged = house.isAnimalBeingDragged = house.isBirdBeingDragged = false;
  for (auto& object : draggingObjects) {
    const auto animal = object ? object->object->get<Animal>() : Ref<Animal>();
    if (!animal) continue;
    house.isNibbetBeingDragged = true;
    house.isAdultBeingDragged |= animal->IsAdult();
    house.isKidBeingDragged |= animal->IsKid();
    house.isAnimalBeingDragged |= animal->animalType == AnimalData::Animal;
    house.isBirdBeingDragged |= animal->animalType == AnimalData::Bird;
  }
}

void HouseTouchController::AssignDragObjectToTouch(TouchInput& touch, Ref<Transform> dragObject) {
  if (touch.type == TOUCH_TYPE::OBJECT_DRAG) {
    EndDrag(touch, true);
    StartDrag(touch, dragObject);
    if (touch.dragObject) touch.dragObject->OnDragStart(touch.Position());
    return;
  }
  // `dragObject` must not be null here. A `CLICK` keeps its type and takes the thing once the
  // finger moves, while a scrolling touch gets `NONE`, so that it stops pushing the house.
  touch.dragObject = dragObject->object->get<IDraggable>();
  if (touch.type == TOUCH_TYPE::CAMERA_SCROLL) touch.type = TOUCH_TYPE::NONE;
  EndScroll(touch);
}

// ---- Scrolling the house

void HouseTouchController::ContinueScroll(TouchInput& touch, TouchPhase phase) {
  // Asked even when the camera may not move, because `Follow` also notes how far the finger has
  // been followed. Otherwise the house would jump by the missed way later. A finger that goes from
  // x 300 to 280 gives a positive way, which moves the view to the right.
  const float way = scroll.Follow(touch);
  if (way == 0 || !*TouchControls::canMoveCamera) return;
  if (phase == TouchPhase::Moved) {
    TakeObjectsOffCamera();
    HouseScroll::KeepView();
    PutObjectsUnderCamera();
  }
  HouseScroll::MoveView(way);
}

// Gives up the lead, so that another finger can push the house, and returns to the carried things:
// the follow camera for one drag, the group camera for more. Without a drag, the view stays where
// the swipe left it.
void HouseTouchController::EndScroll(const TouchInput& touch) {
  scroll.Leave(touch);
  const auto drags = CountDrags();
  const auto& camera = CameraController::Instance;
  if (drags == 0 || !camera) return;
  TakeObjectsOffCamera();
  camera->ActivateCam(camera->vCamList.at(drags == 1 ? CameraController::Follow : CameraController::Group), true);
  PutObjectsUnderCamera();
}

}  // namespace nibbets
