/*
 * Once a frame, turns touches, mouse buttons, wheel and mouse position into calls on the handlers
 * of interface elements. A pointer passes through `press`, `move` and `release`, with its state in
 * `presses_` between frames, at most one entry a pointer. Listeners are found by walking up from
 * the topmost element under the point. Handlers may disable this system, forget presses or destroy
 * elements, so state is changed before they are told, and presses are copied or looked up again
 * around such calls.
 */
#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/input/Screen.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

// Shared by all event systems: the one whose `onFrame` does the work. The others return early.
Static<Ref<EventSystem>> inCharge;

// The left mouse button is pointer 0. The other buttons get negative numbers, which no finger has.
int pointerOf(MouseButton button) { return -static_cast<int>(button); }

// The handler interfaces are not components themselves, hence the cast to ask whether each is
// active.
template <class Handler>
std::vector<Ref<Handler>> handlersOn(const SceneObject& object) {
  auto handlers = object.getAll<Handler>();
  std::erase_if(handlers, [](auto& handler) { return !handler.template as<Component>()->isActive(); });
  return handlers;
}

// False also while windows grow or shrink, which disables the event system: the element may be about to go.
bool isShown(const Ref<SceneObject>& element) { return *inCharge && (*inCharge)->isActive() && element && element->isActiveInHierarchy(); }

// The nearest object with an active handler, from `object` upwards.
template <class Handler>
Ref<SceneObject> listenerFrom(Ref<SceneObject> object) {
  if (!object) return {};
  // The walk includes `object` itself, so a hit on the label inside a button finds the button. An
  // empty result means that nobody listens, which `tell` accepts.
  for (auto* place = object->transform; place; place = place->parent())
    if (!handlersOn<Handler>(*place->object).empty()) return place->object;
  return {};
}

// Calls every active handler of this kind on the object. The handlers are gathered first, so a
// call may add or remove components without upsetting the loop; each is checked again because an
// earlier one may have destroyed it. The object is checked again for the same reason before its
// path is read.
template <class Handler, class Call>
void tell(Ref<SceneObject> object, const char* what, Call&& call) {
  if (!object) return;
  for (auto& handler : handlersOn<Handler>(*object))
    if (handler) guarded([&] { call(*handler); }, [&] { return object ? object->path() + ", " + what : std::string(what); });
}

}  // namespace

void EventSystem::describe(Type<EventSystem>& type) { type.field("dragBegins", &EventSystem::dragBegins).order(Hook::Frame, -900); }

std::vector<Ref<SceneObject>> EventSystem::elementsUnder(glm::vec2 screenPoint) const { return Interface::elementsUnder(screenPoint); }

Ref<SceneObject> EventSystem::topmostAt(glm::vec2 position) const {
  const auto elements = elementsUnder(position);
  return elements.empty() ? Ref<SceneObject>() : elements.front();
}

bool EventSystem::isPointerOverInterface(int pointer) const {
  for (auto& touch : Input::touches())
    if (touch.finger == pointer) return bool(topmostAt(touch.position));
  // Reached when no touch has this number. Zero and the negative numbers mean the mouse; a
  // positive one is a finger that is no longer there, which is over nothing.
  return pointer <= 0 && topmostAt(Input::mousePosition());
}

void EventSystem::select(Ref<SceneObject> object) {
  if (object == selected_) return;
  // Swapped before anyone is told, so that handlers see the new selection and may call `select`
  // themselves. If A is told that it lost to B and then selects C, the check below keeps B from
  // hearing that it is selected.
  const auto before = std::exchange(selected_, object);
  tell<AttentionHandler>(before, "deselected", [](auto& handler) { handler.onSelected(false); });
  if (selected_ == object) tell<AttentionHandler>(object, "selected", [](auto& handler) { handler.onSelected(true); });
}

void EventSystem::onFrame() {
  // Takes over when there is no system in charge or its object is inactive. Disabling only the
  // component does not hand over the charge.
  if (!*inCharge || !(*inCharge)->object->isActiveInHierarchy()) inCharge = Ref<EventSystem>(this);
  if (*inCharge != Ref<EventSystem>(this)) return;
  followTouches();
  for (auto button : {MouseButton::Left, MouseButton::Right, MouseButton::Middle}) followButton(button);
  followWheel();
  followHover();
}

// Any handler may disable this event system, after which the other events of the frame must not be sent.
void EventSystem::followTouches() {
  // A copy, so that the loop and the search below use the same list whatever the handlers do.
  const auto touches = Input::touches();
  for (auto& touch : touches) {
    if (!isActive()) return;
    switch (touch.phase) {
      case TouchPhase::Began: press(touch.finger, MouseButton::Left, touch.position); break;
      case TouchPhase::Moved:
      case TouchPhase::Stationary: move(touch.finger, touch.position); break;
      case TouchPhase::Ended:
      case TouchPhase::Canceled: release(touch.finger, touch.position, touch.phase == TouchPhase::Ended); break;
    }
  }
  // Presses of fingers that are gone from the list without an end are canceled.
  const auto presses = presses_;
  // Pointer 0 is checked here only when the mouse counts as a finger; otherwise `followButton`
  // looks after it. Negative pointers are other mouse buttons and are left alone.
  const int firstFinger = Input::isMouseFinger() ? 0 : 1;
  for (auto& press : presses) {
    const int pointer = press.event.pointer;
    const bool known = std::any_of(touches.begin(), touches.end(), [&](auto& touch) { return touch.finger == pointer; });
    if (pointer >= firstFinger && !known) release(pointer, press.event.position, false);
  }
}

void EventSystem::followButton(MouseButton button) {
  // The left button is skipped while touches exist or the mouse acts as a finger, since
  // `followTouches` already sends those as left presses.
  if (!isActive() || (button == MouseButton::Left && (Input::isMouseFinger() || !Input::touches().empty()))) return;
  const int pointer = pointerOf(button);
  const auto position = Input::mousePosition();
  if (Input::isPressed(button))
    press(pointer, button, position);
  else if (Input::isHeld(button))
    move(pointer, position);
  // Comes after the press, so a button that goes down and up within one frame still clicks. A
  // button that is neither held nor released in this frame cancels its press; without a press,
  // nothing happens.
  if (!Input::isHeld(button)) release(pointer, position, Input::isReleased(button));
}

void EventSystem::followWheel() {
  if (!isActive() || Input::wheel() == 0) return;
  PointerEvent event;
  event.position = event.pressPosition = Input::mousePosition();
  event.wheel = {0, Input::wheel()};
  const auto scrolled = listenerFrom<ScrollHandler>(topmostAt(event.position));
  tell<ScrollHandler>(scrolled, "scroll", [&](auto& handler) { handler.onScroll(event); });
}

void EventSystem::followHover() {
  // `mouse_` is not updated during a press, so the hover catches up once the last press is over,
  // if the mouse has moved meanwhile.
  if (!isActive() || !presses_.empty() || Input::mousePosition() == mouse_) return;
  mouse_ = Input::mousePosition();
  const auto hovered = listenerFrom<AttentionHandler>(topmostAt(mouse_));
  if (hovered == hovered_) return;
  const auto before = std::exchange(hovered_, hovered);
  tell<AttentionHandler>(before, "hover", [](auto& handler) { handler.onHovered(false); });
  tell<AttentionHandler>(hovered, "hover", [](auto& handler) { handler.onHovered(true); });
}

// The result points into `presses_` and is invalid after an entry is added or erased. Don't use it
// after telling a handler; call `find` again.
EventSystem::Press* EventSystem::find(int pointer) {
  const auto found = std::find_if(presses_.begin(), presses_.end(), [&](auto& p) { return p.event.pointer == pointer; });
  return found == presses_.end() ? nullptr : &*found;
}

void EventSystem::press(int pointer, MouseButton button, glm::vec2 position) {
  // A press of the same pointer that is still recorded is canceled first. Its handlers may disable
  // the system, hence the check that follows.
  if (auto* old = find(pointer)) release(pointer, old->event.position, false);
  if (!isActive()) return;
  const auto topmost = topmostAt(position);
  // Also runs when nothing was hit: the listener is then empty, and the old selection is dropped.
  select(listenerFrom<AttentionHandler>(topmost));
  if (!topmost) return;

  Press press;
  press.event.position = press.event.pressPosition = position;
  press.event.pointer = pointer;
  press.event.button = button;
  press.touched = UiRect::of(topmost.get());
  press.spot = press.touched->localPoint(position);
  press.pressed = listenerFrom<PointerDownHandler>(topmost);
  press.clickable = listenerFrom<ClickHandler>(topmost);
  press.dragged = listenerFrom<DragHandler>(topmost);
  // An element that handles only ups or clicks counts as pressed, too.
  if (!press.pressed) press.pressed = press.clickable ? press.clickable : listenerFrom<PointerUpHandler>(topmost);
  // Recorded before the handlers are told, so that one of them can already forget it. The call
  // below uses the local copy.
  presses_.push_back(press);
  tell<PointerDownHandler>(press.pressed, "pointer down", [&](auto& handler) { handler.onPointerDown(press.event); });
}

void EventSystem::move(int pointer, glm::vec2 position) {
  auto* press = find(pointer);
  if (!press || press->event.position == position) return;
  press->event.movement = position - press->event.position;
  press->event.position = position;
  // Copies for the handlers below, which may change `presses_` and leave `press` dangling.
  const auto event = press->event;
  const auto dragged = press->dragged;
  if (!dragged) return;
  if (!press->dragging) {
    const bool dragsAtOnce = std::ranges::any_of(handlersOn<DragHandler>(*dragged), [](auto& handler) { return handler->dragsAtOnce(); });
    // With the default of 30, a way of 20 from the pressed point sends nothing and one of 35
    // starts the drag. `movement` holds only the latest step, so the first drag event does not
    // contain the way before it.
    if (!dragsAtOnce && Screen::fingerWay(glm::distance(position, event.pressPosition)) < dragBegins) return;
    press->dragging = true;
    const auto pressed = press->pressed;
    // When another object takes over the drag, such as a list around a button, the pressed one
    // gets its up now and is cleared, so that the release brings no second up and no click. If
    // both are the same object, it stays pressed and may still be clicked.
    if (pressed != dragged) press->pressed = press->clickable = nullptr;
    tell<DragHandler>(dragged, "begin drag", [&](auto& handler) { handler.onBeginDrag(event); });
    // The begin-drag handlers may have ended or forgotten this press, after which neither the up
    // nor the drag may follow.
    if (pressed != dragged && find(pointer)) tell<PointerUpHandler>(pressed, "pointer up", [&](auto& handler) { handler.onPointerUp(event); });
    if (!find(pointer)) return;
  }
  tell<DragHandler>(dragged, "drag", [&](auto& handler) { handler.onDrag(event); });
}

// Many buttons shrink while they are pressed, away from a finger that rests near their rim. Such a finger is still over
// the button as long as nothing covers the spot that it has pressed.
bool EventSystem::isOver(const Press& press, glm::vec2 position) const {
  if (!press.clickable) return false;
  // Compares the listeners, not the elements hit, so any child of the clickable object counts as
  // part of it.
  const auto isOnTop = [&](glm::vec2 point) { return listenerFrom<ClickHandler>(topmostAt(point)) == press.clickable; };
  if (isOnTop(position)) return true;
  const bool hasMoved = Screen::fingerWay(glm::distance(position, press.event.pressPosition)) >= dragBegins;
  // Maps the touched spot back to the screen as the element lies now. In a button of half width 50
  // that shrinks to 0.9 around its middle, a touch at 49 is outside the new rim at 45, but its
  // spot is now at 44.1 and still inside.
  return !hasMoved && press.touched && isOnTop(press.touched->screenPoint(press.spot));
}

void EventSystem::release(int pointer, glm::vec2 position, bool mayClick) {
  if (mayClick) move(pointer, position);  // adds the last stretch of a quick swipe to the drag
  // Looked up after `move`, whose handlers may have removed the press or moved it in memory.
  auto* found = find(pointer);
  if (!found) return;
  auto press = *found;
  press.event.isCanceled = !mayClick;
  // Erased before any handler runs, so that `forgetPresses` in one of them can't report this press
  // a second time.
  presses_.erase(presses_.begin() + (found - presses_.data()));
  const auto& event = press.event;
  // Decided before the up is sent, because its handlers may move, resize or hide the element.
  const bool clicks = mayClick && isOver(press, position);
  tell<PointerUpHandler>(press.pressed, "pointer up", [&](auto& handler) { handler.onPointerUp(event); });
  if (clicks && isActive()) {
    Input::noteTap(position, [clicked = press.clickable] { return !isShown(clicked); });
    tell<ClickHandler>(press.clickable, "click", [&](auto& handler) { handler.onPointerClick(event); });
  }
  // Sent even if a handler has just disabled the system: the press is no longer in `presses_`, so
  // this is its only notice that the drag is over.
  if (press.dragging) tell<DragHandler>(press.dragged, "end drag", [&](auto& handler) { handler.onEndDrag(event); });
}

void EventSystem::forgetPresses() {
  // Emptied first, so a nested call finds nothing to forget.
  const auto lost = std::exchange(presses_, {});
  for (auto& press : lost) {
    tell<AttentionHandler>(press.pressed, "press lost", [](auto& handler) { handler.onPressLost(); });
    // A drag target that was also the pressed object has been told already.
    if (press.dragging && press.dragged != press.pressed)
      tell<AttentionHandler>(press.dragged, "press lost", [](auto& handler) { handler.onPressLost(); });
  }
}

}  // namespace engine
