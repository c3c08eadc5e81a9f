#include "tests/game/play/SmallHand.h"

#include <cmath>

#include "engine/core/Random.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"

namespace nibbets {
namespace {

constexpr int kThumb = 19, kFirstFinger = 20;
constexpr float kPause = 0.1f;  // seconds before the second tap

// A sharp screen makes the same slip of a finger longer.
glm::vec2 anySlip() {
  constexpr float kLongest = 25, kUsualHeight = 720;
  const float sharpness = std::max(std::min(Screen::size().x, Screen::size().y) / kUsualHeight, 1.0f);
  const float angle = Random::range(0.0f, 6.28f), way = Random::range(0.0f, kLongest) * sharpness;
  return way * glm::vec2(std::cos(angle), std::sin(angle));
}

}  // namespace

Tablet Tablet::number(int number) {
  static constexpr glm::ivec2 kWindows[] = {{1280, 720}, {2560, 1600}, {800, 480}};
  return {kWindows[number % 3], number % 2 == 0, number % 4 == 1 || number % 4 == 2};
}

SmallHand::SmallHand(SteppedGame& game, const Tablet& tablet, int fingers, Choose choose)
    : game(game),
      tablet(tablet),
      fingers(static_cast<std::size_t>(fingers)),
      choose(std::move(choose)),
      thumb(Random::chance(0.5f) ? 0.01f : 0.99f, Random::range(0.2f, 0.7f)) {
  Screen::setSize(tablet.window.x, tablet.window.y);
}

float SmallHand::play() {
  for (int number = 0; auto& finger : fingers) {
    if (!finger.gesture) finger.gesture = choose(number);
    ++number;
  }
  return see();
}

void SmallHand::make(Gesture gesture) {
  fingers.front().gesture = std::move(gesture);
  while (fingers.front().gesture) see();
}

void SmallHand::rest(float seconds) {
  while (seconds > 0) seconds -= see();
}

// The fingers go on moving until the game shows its next picture.
float SmallHand::see() {
  const float seconds = tablet.isSlow ? Random::range(1 / 30.0f, 1 / 15.0f) : 1 / 60.0f;
  if (tablet.hasThumb && !isThumbDown) Input::fingerDown(kThumb, thumb * Screen::size());
  isThumbDown = tablet.hasThumb;
  for (int source = kFirstFinger; auto& finger : fingers) {
    if (finger.gesture) move(source, finger, seconds);
    ++source;
  }
  game.frame(seconds);
  return seconds;
}

void SmallHand::move(int source, Finger& finger, float seconds) {
  auto& gesture = *finger.gesture;
  if (!finger.isDown) {
    finger.pause -= seconds;
    if (finger.pause <= 0) comeDown(source, finger);
    return;
  }
  const auto to = gesture.to ? gesture.to() : finger.tapEnd;
  finger.at += (to - finger.at) * (finger.left > seconds ? seconds / finger.left : 1);
  finger.at = glm::clamp(finger.at, glm::vec2(0), Screen::size());  // the thing that the finger follows may leave the picture
  finger.left -= seconds;
  if (finger.left + gesture.rest > 0) return Input::fingerMove(source, finger.at);
  Input::fingerUp(source, finger.at);
  finger.isDown = false;
  finger.pause = kPause;
  --gesture.times;
  if (gesture.times == 0) finger.gesture.reset();
}

void SmallHand::comeDown(int source, Finger& finger) {
  finger.isDown = true;
  finger.at = finger.gesture->from();
  finger.tapEnd = finger.at + anySlip();
  finger.left = finger.gesture->seconds;
  Input::fingerDown(source, finger.at);
}

void SmallHand::lift() {
  Input::fingerUp(kThumb, thumb * Screen::size());
  for (int source = kFirstFinger; auto& finger : fingers) {
    if (finger.isDown) Input::fingerUp(source, finger.at);
    ++source;
  }
  forget();
  game.frame();
}

void SmallHand::forget() {
  for (auto& finger : fingers) finger = {};
  isThumbDown = false;
}

}  // namespace nibbets
