#include "tests/game/play/SmallHand.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace nibbets {
namespace {

constexpr int kFirstFinger = 20;

}  // namespace

void SmallHand::frame() {
  for (int number = 0; auto& finger : fingers) {
    move(number, finger);
    ++number;
  }
}

void SmallHand::move(int number, Finger& finger) const {
  const int source = kFirstFinger + number;
  if (!finger.gesture) {
    finger.gesture = choose(number);
    if (!finger.gesture) return;
    finger.at = finger.gesture->from();
    return engine::Input::fingerDown(source, finger.at);
  }
  auto& gesture = *finger.gesture;
  if (gesture.frames > 0) {
    finger.at += (gesture.to() - finger.at) / static_cast<float>(gesture.frames);
    --gesture.frames;
  } else {
    finger.at = gesture.to();
    --gesture.restFrames;
  }
  finger.at = glm::clamp(finger.at, glm::vec2(0), engine::Screen::size());  // the thing that the finger follows may leave the picture
  if (gesture.frames > 0 || gesture.restFrames > 0) return engine::Input::fingerMove(source, finger.at);
  engine::Input::fingerUp(source, finger.at);
  finger.gesture.reset();
}

void SmallHand::lift() {
  for (int source = kFirstFinger; auto& finger : fingers) {
    if (finger.gesture) engine::Input::fingerUp(source, finger.at);
    ++source;
  }
  forget();
}

void SmallHand::forget() {
  for (auto& finger : fingers) finger.gesture.reset();
}

}  // namespace nibbets
