/*
 * Gathers what the window reports and shows it to the game frame by frame. Presses, releases,
 * wheel clicks and typed text wait in fields whose names end in `Next`, and fingers wait in
 * `Hands`, until `beginFrame` hands them over. What is held and where the mouse is change at once.
 * The left mouse button can also act as a finger and then takes the same way through `Hands` as a
 * real one. All of it lives in the one `state`, so `beginFrame` has to run once before the game
 * asks in each frame.
 */
#include "engine/input/Input.h"

#include <algorithm>
#include <optional>
#include <set>

#include "engine/core/Static.h"
#include "engine/input/Hands.h"

namespace engine {
namespace {

// Shares the numbers with real fingers, so no finger may be reported under it.
constexpr std::int64_t kMouseSource = -1;

// A button that goes down and up between two frames is in both `pressed` and `released` in the
// next one, although `held` no longer has it.
template <class Button>
struct Buttons {
  std::set<Button> held, pressed, released, pressedNext, releasedNext;
  void beginFrame() {
    pressed = std::exchange(pressedNext, {});
    released = std::exchange(releasedNext, {});
  }
  void down(Button button) {
    // A device may repeat the report while a key is held; only the first one finds the key missing
    // in `held` and counts as a press.
    if (held.insert(button).second) pressedNext.insert(button);
  }
  void up(Button button) {
    // Without a press before it, a release is ignored.
    if (held.erase(button)) releasedNext.insert(button);
  }
};

struct State {
  Hands hands;
  std::vector<Touch> touches;
  // Optional, since an empty list is a valid wish, too: no touches in the next frame.
  std::optional<std::vector<Touch>> odd;
  Buttons<MouseButton> buttons;
  Buttons<Key> keys;
  glm::vec2 mouse{0};
  float wheel = 0, wheelNext = 0;
  std::string text, textNext;
  bool mouseIsFinger = true;
  // `take` leaves the `held` sets alone, as the buttons are still down; this flag hides them until
  // the next frame.
  bool taken = false;
};
Static<State> state;

// While the mouse is a finger, it counts only as such, since the game does not hear of all fingers.
bool isOwnPointer(const std::set<MouseButton>& buttons) { return !state->mouseIsFinger && buttons.contains(MouseButton::Left); }

// The touch that game code sees as the pointer; null without a finger.
const Touch* pointer() {
  const auto& touches = state->touches;
  // Fingers that are over stay in the list for one frame. One that is still down goes first, even
  // if it stands behind them.
  const auto down = std::find_if_not(touches.begin(), touches.end(), [](auto& touch) { return touch.isOver(); });
  if (down != touches.end()) return &*down;
  return touches.empty() ? nullptr : &touches.front();
}

}  // namespace

const std::vector<Touch>& Input::touches() { return state->touches; }
glm::vec2 Input::mousePosition() { return state->mouse; }
bool Input::isPressed(MouseButton button) { return state->buttons.pressed.contains(button); }
bool Input::isHeld(MouseButton button) { return !state->taken && state->buttons.held.contains(button); }
bool Input::isReleased(MouseButton button) { return state->buttons.released.contains(button); }
float Input::wheel() { return state->wheel; }

glm::vec2 Input::pointerPosition() { return pointer() ? pointer()->position : state->mouse; }
bool Input::isPointerPressed() { return pointer() ? pointer()->phase == TouchPhase::Began : isOwnPointer(state->buttons.pressed); }
// `take` empties the touches, so the question then falls through to the mouse and has to ask
// `taken` as well.
bool Input::isPointerHeld() { return pointer() ? !pointer()->isOver() : !state->taken && isOwnPointer(state->buttons.held); }
bool Input::isPointerReleased() { return pointer() ? pointer()->isOver() : isOwnPointer(state->buttons.released); }

bool Input::isPressed(Key key) { return state->keys.pressed.contains(key); }
bool Input::isHeld(Key key) { return !state->taken && state->keys.held.contains(key); }
bool Input::isReleased(Key key) { return state->keys.released.contains(key); }
const std::string& Input::typedText() { return state->text; }

void Input::setMultiTouch(bool on) { state->hands.setMultiTouch(on); }
bool Input::isMultiTouch() { return state->hands.isMultiTouch(); }
void Input::noteTap(glm::vec2 place, std::function<bool()> isGone) { state->hands.noteTap(place, std::move(isGone)); }
void Input::noteChange() { state->hands.noteChange(); }

void Input::fingerDown(std::int64_t source, glm::vec2 position) { state->hands.comeDown(source, position); }
void Input::fingerMove(std::int64_t source, glm::vec2 position) { state->hands.move(source, position); }
void Input::fingerUp(std::int64_t source, glm::vec2 position) { state->hands.lift(source, position); }
void Input::fingerCancel(std::int64_t source) { state->hands.cancel(source); }
void Input::cancelFingers() { state->hands.cancelAll(); }

void Input::mouseMove(glm::vec2 position) {
  state->mouse = position;
  // While the left button is up, `Hands` knows no finger of this source and ignores the move.
  fingerMove(kMouseSource, position);
}

void Input::mouseDown(MouseButton button, glm::vec2 position) {
  state->mouse = position;
  state->buttons.down(button);
  if (button == MouseButton::Left && state->mouseIsFinger) fingerDown(kMouseSource, position);
}

void Input::mouseUp(MouseButton button, glm::vec2 position) {
  state->mouse = position;
  state->buttons.up(button);
  // Does not ask `mouseIsFinger`: a finger that began before the switch went off must still be
  // lifted. Without such a finger, `Hands` does nothing.
  if (button == MouseButton::Left) fingerUp(kMouseSource, position);
}

void Input::turnWheel(float clicks) { state->wheelNext += clicks; }
void Input::keyDown(Key key) { state->keys.down(key); }
void Input::keyUp(Key key) { state->keys.up(key); }
void Input::type(const std::string& text) { state->textNext += text; }

bool Input::isMouseFinger() { return state->mouseIsFinger; }
void Input::setMouseIsFinger(bool mouseIsFinger) { state->mouseIsFinger = mouseIsFinger; }
void Input::setTouches(std::vector<Touch> odd) { state->odd = std::move(odd); }

// Clears only what this frame shows. Reports that came in after `beginFrame` are kept for the next
// one, and the mouse position stays readable.
void Input::take() {
  auto& s = *state;
  s.taken = true;
  s.touches.clear();
  s.buttons.pressed.clear();
  s.buttons.released.clear();
  s.keys.pressed.clear();
  s.keys.released.clear();
  s.wheel = 0;
  s.text.clear();
}

void Input::beginFrame() {
  auto& s = *state;
  s.taken = false;
  s.buttons.beginFrame();
  s.keys.beginFrame();
  s.wheel = std::exchange(s.wheelNext, 0.0f);
  s.text = std::exchange(s.textNext, {});
  s.touches = s.hands.beginFrame();
  // `Hands` has run its frame all the same, so its clock and phases go on; its touches are dropped
  // for this one frame.
  if (s.odd) s.touches = *std::exchange(s.odd, std::nullopt);
}

}  // namespace engine
