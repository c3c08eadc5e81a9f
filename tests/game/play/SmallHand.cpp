#include "tests/game/play/SmallHand.h"

#include <cmath>

#include "engine/core/Random.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/touches/IClickable.h"
#include "tests/game/play/InSight.h"

namespace nibbets {
namespace {

constexpr int kThumb = 19, kFirstFinger = 20, kFirstHeel = 30;
constexpr float kPause = 0.1f;  // seconds before the second tap
constexpr float kPairs = 0.3f;  // of all taps
constexpr float kHeels = 0.4f;  // of all gestures have the heel beside them

// A sharp screen makes the same way of a finger longer.
glm::vec2 anyWay(float longest) {
  constexpr float kUsualHeight = 720;
  const float sharpness = std::max(std::min(Screen::size().x, Screen::size().y) / kUsualHeight, 1.0f);
  const float angle = Random::range(0.0f, 6.28f), way = Random::range(0.0f, longest) * sharpness;
  return way * glm::vec2(std::cos(angle), std::sin(angle));
}

void moveTrembling(int source, glm::vec2 place) { Input::fingerMove(source, glm::clamp(place + anyWay(1), glm::vec2(0), Screen::size())); }

// Hands are held at the sides, or below where the small fingers do not reach across.
glm::vec2 anyHold() {
  const float side = Random::chance(0.5f) ? 0 : 1;
  const bool isAtCorner = Random::chance(0.5f);
  const auto inwards = isAtCorner ? glm::vec2(Random::range(0.02f, 0.1f), Random::range(0.02f, 0.15f)) : glm::vec2(0.01f, Random::range(0.2f, 0.7f));
  return {std::abs(side - inwards.x), inwards.y};
}

// Whether nothing there answers a tap.
bool isFreeForHeel(glm::vec2 place) {
  const auto camera = Camera::main();
  const auto events = find<EventSystem>();
  if (!camera || !events || !events->elementsUnder(place).empty()) return false;
  const auto from = camera->screenToWorld({place, 0}) - glm::vec3(0, 0, 20);
  const auto answers = [](auto& hit) { return static_cast<bool>(hit.object->template get<IClickable>()); };
  return std::ranges::none_of(Physics2D::point(from), answers) && std::ranges::none_of(Physics3D::rayAll(from, {0, 0, 1}), answers);
}

// Where the heel of the hand lies while the finger is at `finger`.
glm::vec2 besideFinger(glm::vec2 finger) {
  const auto isInReach = [&](const Ref<SceneObject>& thing) {
    const auto way = (InSight::placeOf(*thing) - finger) / Screen::size().y;
    return way.y < 0.1f && glm::length(way) > 0.15f && glm::length(way) < 0.6f;
  };
  auto things = Random::chance(0.5f) ? InSight::buttons() : InSight::tappable();
  std::erase_if(things, [&](auto& thing) { return !isInReach(thing); });
  if (!things.empty() && Random::chance(0.7f)) return InSight::placeOf(*Random::choice(things));
  return glm::clamp(finger + Screen::size().y * glm::vec2(Random::range(-0.3f, 0.3f), Random::range(-0.5f, -0.15f)), glm::vec2(0), Screen::size());
}

}  // namespace

// Now and then, a child presses firmly.
float Gesture::anyPress() { return Random::chance(0.2f) ? Random::range(0.5f, 2.0f) : Random::range(0.02f, 0.2f); }

Tablet Tablet::number(int number) {
  static constexpr glm::ivec2 kWindows[] = {{1280, 720}, {2560, 1600}, {800, 480}};
  return {kWindows[number % 3], number % 2 == 0, number % 4 == 1 || number % 4 == 2};
}

SmallHand::SmallHand(SteppedGame& game, const Tablet& tablet, Diary& diary, int fingers, Choose choose)
    : game(game), tablet(tablet), diary(diary), fingers(static_cast<std::size_t>(fingers)), choose(std::move(choose)), thumb(anyHold()) {
  Screen::setSize(tablet.window.x, tablet.window.y);
}

float SmallHand::play() {
  for (int number = 0; auto& finger : fingers) {
    if (!finger.gesture)
      if (auto next = choose(number)) begin(finger, std::move(*next));
    ++number;
  }
  return see();
}

void SmallHand::make(Gesture gesture) {
  begin(fingers.front(), std::move(gesture));
  while (fingers.front().gesture) see();
}

void SmallHand::begin(Finger& finger, Gesture gesture) {
  constexpr float kSoon = 0.5f;  // seconds between the finger and the heel
  if (tablet.hasThumb && !isThumbDown) Input::fingerDown(kThumb, thumb * Screen::size());
  isThumbDown = tablet.hasThumb;
  finger.taps = !gesture.to && Random::chance(kPairs) ? 2 : 1;
  auto note = gesture.what + (finger.taps == 2 ? " twice" : "");
  if (!finger.heel && Random::chance(kHeels)) {
    const float later = Random::range(-kSoon, kSoon);
    finger.heel = Heel{std::max(later, 0.0f)};
    finger.pause = std::max(finger.pause, -later);
    finger.still = Random::chance(0.5f) ? later : 0;  // until the whole hand lies on the picture
    note += ", with the heel of the hand after " + std::to_string(later) + " seconds";
  }
  diary.note(note);
  finger.gesture = std::move(gesture);
}

void SmallHand::rest(float seconds) {
  while (seconds > 0) seconds -= see();
}

// The fingers go on moving until the game shows its next picture.
float SmallHand::see() {
  const float seconds = tablet.isSlow ? Random::range(1 / 30.0f, 1 / 15.0f) : 1 / 60.0f;
  if (isThumbDown) moveTrembling(kThumb, thumb * Screen::size());
  for (int number = 0; auto& finger : fingers) {
    if (finger.heel) moveHeel(kFirstHeel + number, finger, seconds);
    if (finger.gesture) move(kFirstFinger + number, finger, seconds);
    ++number;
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
  finger.still -= seconds;
  if (finger.still > 0) return moveTrembling(source, finger.at);
  const auto to = gesture.to ? gesture.to() : finger.tapEnd;
  finger.at += (to - finger.at) * (finger.left > seconds ? seconds / finger.left : 1);
  finger.at = glm::clamp(finger.at, glm::vec2(0), Screen::size());  // the thing that the finger follows may leave the picture
  finger.left -= seconds;
  if (finger.left + gesture.rest > 0) return moveTrembling(source, finger.at);
  Input::fingerUp(source, finger.at);
  finger.isDown = false;
  finger.pause = kPause;
  --finger.taps;
  if (finger.taps == 0) return finger.gesture.reset();
  gesture.from = Gesture::at(finger.at);  // the second tap does not see what the first one has done
}

void SmallHand::comeDown(int source, Finger& finger) {
  constexpr float kLongestSlip = 24;
  finger.isDown = true;
  finger.at = finger.gesture->from();
  finger.tapEnd = finger.at + anyWay(kLongestSlip);
  finger.left = finger.gesture->seconds;
  Input::fingerDown(source, finger.at);
}

// Some heels cannot be told from the finger of another child, and press what they touch: those that only brush it, and those that rest
// beside a tap. So the heel rests for a while, and beside a tap it lies where nothing can be pressed.
void SmallHand::moveHeel(int source, Finger& finger, float seconds) {
  constexpr float kRest = 0.6f;
  auto& heel = *finger.heel;
  if (!heel.isDown) {
    heel.pause -= seconds;
    const bool isNearlyDone = finger.gesture && finger.isDown && finger.left - seconds < finger.gesture->seconds / 3;
    if (!finger.gesture || isNearlyDone) return finger.heel.reset();
    if (heel.pause > 0) return;
    heel.at = besideFinger(finger.isDown ? finger.at : finger.gesture->from());
    if (!finger.gesture->to && !isFreeForHeel(heel.at)) return finger.heel.reset();
    heel.isDown = true;
    return Input::fingerDown(source, heel.at);
  }
  heel.rested += seconds;
  if (finger.gesture || heel.rested < kRest) return moveTrembling(source, heel.at);
  Input::fingerUp(source, heel.at);
  finger.heel.reset();
}

void SmallHand::lift() {
  Input::fingerUp(kThumb, thumb * Screen::size());
  for (int number = 0; auto& finger : fingers) {
    if (finger.isDown) Input::fingerUp(kFirstFinger + number, finger.at);
    if (finger.heel && finger.heel->isDown) Input::fingerUp(kFirstHeel + number, finger.heel->at);
    ++number;
  }
  forget();
  game.frame();
}

void SmallHand::forget() {
  for (auto& finger : fingers) finger = {};
  isThumbDown = false;
}

}  // namespace nibbets
