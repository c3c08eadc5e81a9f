#include "engine/input/Input.h"

#include <algorithm>
#include <deque>
#include <map>
#include <optional>
#include <set>

#include "engine/core/Static.h"
#include "engine/core/Time.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

constexpr std::int64_t kMouseSource = -1;

struct Report {
  TouchPhase phase;
  glm::vec2 position;
};

struct Finger {
  int id;
  std::int64_t source;
  glm::vec2 place;             // where the finger came down, or has moved to since; not changed by small slips
  bool lifted = false;         // true after the release: a new press of the same source then gets a new `Finger`
  std::deque<Report> reports;  // changes that the game has not been told of yet
  Touch touch;
  bool begun = false;
  std::optional<double> movedAt;  // when `place` changed
};

template <class Button>
struct Buttons {
  std::set<Button> held, pressed, released, pressedNext, releasedNext;
  void beginFrame() {
    pressed = std::exchange(pressedNext, {});
    released = std::exchange(releasedNext, {});
  }
  void down(Button button) {
    if (held.insert(button).second) pressedNext.insert(button);
  }
  void up(Button button) {
    if (held.erase(button)) releasedNext.insert(button);
  }
};

struct State {
  std::vector<Finger> fingers;
  std::vector<Touch> touches;
  std::optional<std::vector<Touch>> odd;
  Buttons<MouseButton> buttons;
  Buttons<Key> keys;
  glm::vec2 mouse{0};
  float wheel = 0, wheelNext = 0;
  std::string text, textNext;
  bool multiTouch = true;
  bool mouseIsFinger = true;
  bool taken = false;
};
Static<State> state;

Finger* held(std::int64_t source) {
  for (auto& finger : state->fingers)
    if (finger.source == source && !finger.lifted) return &finger;
  return nullptr;
}

int lowestFreeId() {
  for (int id = 0;; ++id)
    if (std::none_of(state->fingers.begin(), state->fingers.end(), [id](auto& f) { return f.id == id; })) return id;
}

void lift(Finger& finger, TouchPhase how, glm::vec2 position) {
  finger.lifted = true;
  finger.reports.push_back({how, position});
}

bool isOver(const Touch& touch) { return touch.phase == TouchPhase::Ended || touch.phase == TouchPhase::Canceled; }

// Tells the game of one touch phase in a frame: a finger that came and went between two frames begins in this one and
// ends in the next.
void tell(Finger& finger) {
  const auto before = finger.touch.position;
  finger.touch.phase = TouchPhase::Stationary;
  while (!finger.reports.empty()) {
    const auto report = finger.reports.front();
    if (report.phase == TouchPhase::Began) {
      finger.reports.pop_front();
      finger.touch = {finger.id, report.position, {0, 0}, TouchPhase::Began};
      finger.begun = true;
      return;
    }
    finger.reports.pop_front();
    finger.touch.position = report.position;
    finger.touch.phase = report.phase;
  }
  finger.touch.movement = finger.touch.position - before;
  finger.touch.way += glm::length(finger.touch.movement);
  finger.touch.seconds += Time::unscaledDelta();
}

// The touch that game code sees as the pointer; null without a finger.
const Touch* pointer() {
  const auto& touches = state->touches;
  const auto down = std::find_if_not(touches.begin(), touches.end(), isOver);
  if (down != touches.end()) return &*down;
  return touches.empty() ? nullptr : &touches.front();
}

// A thumb that holds the device also rests when it slid as it came down, or has shifted little by little.
bool rests(const Finger& finger) {
  constexpr double kLongestPause = 2;  // seconds in which a finger that paints may stand still
  return !finger.movedAt || Time::unscaled() - *finger.movedAt > kLongestPause;
}

void noteMove(Finger& finger, glm::vec2 position) {
  constexpr float kSlip = 30;
  if (Screen::fingerWay(glm::distance(finger.place, position)) < kSlip) return;
  finger.place = position;
  finger.movedAt = Time::unscaled();
}

void keepFirstFingerOnly() {
  bool first = true;
  for (auto& finger : state->fingers) {
    if (!first && !finger.lifted) lift(finger, TouchPhase::Canceled, finger.touch.position);
    if (!finger.lifted) first = false;
  }
}

}  // namespace

const std::vector<Touch>& Input::touches() { return state->touches; }
glm::vec2 Input::mousePosition() { return state->mouse; }
bool Input::isPressed(MouseButton button) { return state->buttons.pressed.contains(button); }
bool Input::isHeld(MouseButton button) { return !state->taken && state->buttons.held.contains(button); }
bool Input::isReleased(MouseButton button) { return state->buttons.released.contains(button); }
float Input::wheel() { return state->wheel; }

glm::vec2 Input::pointerPosition() { return pointer() ? pointer()->position : state->mouse; }
bool Input::isPointerPressed() { return pointer() ? pointer()->phase == TouchPhase::Began : isPressed(MouseButton::Left); }
bool Input::isPointerHeld() { return pointer() ? !isOver(*pointer()) : isHeld(MouseButton::Left); }
bool Input::isPointerReleased() { return pointer() ? isOver(*pointer()) : isReleased(MouseButton::Left); }

bool Input::isPressed(Key key) { return state->keys.pressed.contains(key); }
bool Input::isHeld(Key key) { return !state->taken && state->keys.held.contains(key); }
bool Input::isReleased(Key key) { return state->keys.released.contains(key); }
const std::string& Input::typedText() { return state->text; }

void Input::setMultiTouch(bool on) {
  state->multiTouch = on;
  if (!on) keepFirstFingerOnly();
}
bool Input::isMultiTouch() { return state->multiTouch; }

void Input::fingerDown(std::int64_t source, glm::vec2 position) {
  if (held(source)) return;
  if (!state->multiTouch)
    for (auto& other : state->fingers) {
      if (other.lifted) continue;
      if (!rests(other)) return;
      lift(other, TouchPhase::Canceled, other.touch.position);
    }
  state->fingers.push_back({lowestFreeId(), source, position, false, {{TouchPhase::Began, position}}, {}, false});
}

void Input::fingerMove(std::int64_t source, glm::vec2 position) {
  auto* finger = held(source);
  if (!finger) return;
  if (finger->reports.empty() && finger->touch.position == position) return;
  finger->reports.push_back({TouchPhase::Moved, position});
  noteMove(*finger, position);
}

void Input::fingerUp(std::int64_t source, glm::vec2 position) {
  if (auto* finger = held(source)) lift(*finger, TouchPhase::Ended, position);
}

void Input::fingerCancel(std::int64_t source) {
  if (auto* finger = held(source)) lift(*finger, TouchPhase::Canceled, finger->touch.position);
}

void Input::mouseMove(glm::vec2 position) {
  state->mouse = position;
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
  if (button == MouseButton::Left) fingerUp(kMouseSource, position);
}

void Input::turnWheel(float clicks) { state->wheelNext += clicks; }
void Input::keyDown(Key key) { state->keys.down(key); }
void Input::keyUp(Key key) { state->keys.up(key); }
void Input::type(const std::string& text) { state->textNext += text; }

void Input::cancelFingers() {
  for (auto& finger : state->fingers)
    if (!finger.lifted) lift(finger, TouchPhase::Canceled, finger.touch.position);
}

void Input::setMouseIsFinger(bool mouseIsFinger) { state->mouseIsFinger = mouseIsFinger; }
void Input::setTouches(std::vector<Touch> odd) { state->odd = std::move(odd); }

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
  std::erase_if(s.fingers, [](const Finger& f) { return f.begun && isOver(f.touch); });
  s.touches.clear();
  for (auto& finger : s.fingers) {
    tell(finger);
    s.touches.push_back(finger.touch);
  }
  if (s.odd) s.touches = *std::exchange(s.odd, std::nullopt);
}

}  // namespace engine
