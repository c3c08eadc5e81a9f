#include "engine/input/Hands.h"

#include <algorithm>

#include "engine/core/Time.h"
#include "engine/input/Screen.h"

namespace engine {
namespace {

constexpr float kSameSpot = 60;  // pixels of `Screen::fingerWay`
constexpr float kStroke = 100;   // A finger that has gone so far surely paints.

}  // namespace

Hands::Finger* Hands::find(std::int64_t source) {
  const auto found = std::ranges::find(fingers_, source, &Finger::source);
  return found == fingers_.end() ? nullptr : &*found;
}

// ---- What the device reports

void Hands::comeDown(std::int64_t source, glm::vec2 place) {
  if (find(source)) return;
  Touch start{0, place};
  start.isSecondTap = isSecondTap(place);
  auto& finger = fingers_.emplace_back(Finger{source, start, start});
  const auto* leading = leader();
  const bool isFree = mayLead(finger);
  const bool isDecided = !isFree && (leading->now.seconds >= Touch::kShortly || leading->now.way >= kStroke);
  finger.waits = !isDecided;
  const bool isMeant = !start.isSecondTap || !lastTap_.isGone || !lastTap_.isGone();
  if (!isFree || !isMeant) return;
  leaveOutWaiting();
  hear(finger);
}

void Hands::move(std::int64_t source, glm::vec2 place) {
  auto* finger = find(source);
  if (!finger || finger->now.position == place) return;
  const bool goesOn = finger->now.moveTo(place);
  if (finger->waits && finger->now.hasMoved && mayLead(*finger)) hear(*finger);
  if (!finger->heard) return;
  finger->heard->next.moveTo(place);
  finger->heard->next.phase = TouchPhase::Moved;
  if (!goesOn) return;
  for (auto& other : fingers_) other.hasSeenChange |= &other != finger;
}

void Hands::lift(std::int64_t source, glm::vec2 place) {
  move(source, place);
  auto* finger = find(source);
  if (!finger) return;
  if (countsAsTap(*finger)) hear(*finger);
  // What was answered when the finger came down, such as a kid that grows up, has been tapped only now.
  if (!finger->now.isSecondTap && isSecondTap(place)) lastTap_.time = time_;
  if (finger->heard) {
    const bool hasRested = !finger->now.hasMoved && !finger->now.hasJustComeDown();
    finger->heard->next.phase = hasRested && finger->hasSeenChange ? TouchPhase::Canceled : TouchPhase::Ended;
    if (finger->now.hasMoved) leaveOutWaiting();
  } else if (!isMultiTouch_ && finger->now.isSecondTap) {
    // A player who taps on and on does not paint yet. With multi-touch, the next tap may already mean what has come up.
    lastTap_.time = time_;
  }
  forget(source);
}

void Hands::cancel(std::int64_t source) {
  const auto* finger = find(source);
  if (finger && finger->heard) finger->heard->next.phase = TouchPhase::Canceled;
  forget(source);
}

void Hands::cancelAll() {
  while (!fingers_.empty()) cancel(fingers_.front().source);
}

void Hands::forget(std::int64_t source) {
  std::erase_if(fingers_, [source](auto& finger) { return finger.source == source; });
}

// ---- Second taps, and pictures that change below a finger

void Hands::noteTap(glm::vec2 place, std::function<bool()> isGone) { lastTap_ = {place, time_, std::move(isGone)}; }

bool Hands::isSecondTap(glm::vec2 place) const {
  const bool isSoon = lastTap_.time >= 0 && time_ - lastTap_.time < Touch::kShortly;
  return isSoon && Screen::fingerWay(glm::distance(place, lastTap_.place)) < kSameSpot;
}

void Hands::noteChange() {
  for (auto& finger : fingers_) finger.hasSeenChange = true;
}

// ---- Where only one finger counts

void Hands::setMultiTouch(bool on) {
  isMultiTouch_ = on;
  const auto* leading = leader();
  for (auto& finger : fingers_) {
    if (leading && &finger != leading && finger.heard) giveWay(finger);
    finger.waits = false;
  }
}

Hands::Finger* Hands::leader() {
  if (isMultiTouch_) return nullptr;
  const auto found = std::ranges::find_if(fingers_, &Finger::heard);
  return found == fingers_.end() ? nullptr : &*found;
}

bool Hands::mayLead(const Finger& finger) {
  const auto* leading = leader();
  if (!leading || leading->now.rests()) return true;
  return leading->now.way < kStroke && finger.now.way - leading->now.way >= Touch::kSlip;
}

// True for a finger that is lifted before the one that leads has moved, or that had to give way to such a tap and means one, too.
bool Hands::countsAsTap(const Finger& finger) {
  if (isMultiTouch_ || !finger.waits || finger.now.isSecondTap) return false;
  if (finger.hasLed && !finger.now.hasJustComeDown()) return false;  // such as a thumb that is lifted while a finger presses a button
  const auto* leading = leader();
  return leading ? !leading->now.hasMoved : finger.hasLed;
}

void Hands::leaveOutWaiting() {
  if (isMultiTouch_) return;
  for (auto& finger : fingers_) finger.waits = false;
}

// The finger begins for the game where it came down.
void Hands::hear(Finger& finger) {
  if (auto* leading = leader()) giveWay(*leading);
  auto begins = finger.start;
  begins.finger = lowestFreeNumber();
  finger.heard = &heard_.emplace_back(Heard{begins, begins});
  finger.heard->next.phase = TouchPhase::Stationary;
  finger.heard->next.moveTo(finger.now.position);
  finger.waits = false;
}

// The finger may come back when it moves, unless it has painted.
void Hands::giveWay(Finger& finger) {
  finger.heard->next.phase = TouchPhase::Canceled;
  if (!finger.heard->hasBegun) heard_.remove_if([&](auto& heard) { return &heard == finger.heard; });
  finger.heard = nullptr;
  finger.waits = finger.now.way < kStroke;
  finger.hasLed = true;
}

int Hands::lowestFreeNumber() const {
  int number = 0;
  while (std::ranges::any_of(heard_, [number](auto& heard) { return heard.known.finger == number; })) ++number;
  return number;
}

// ---- What the game hears

// A finger that came and went between two frames begins in this one and ends in the next.
void Hands::Heard::tell(float passed) {
  if (hasBegun) {
    next.movement = next.position - known.position;
    next.wait(passed);
    known = next;
    next.phase = TouchPhase::Stationary;
  }
  hasBegun = true;
}

std::vector<Touch> Hands::beginFrame() {
  heard_.remove_if([](auto& heard) { return heard.hasBegun && heard.known.isOver(); });
  const auto passed = static_cast<float>(Time::real() - time_);  // The game's own time stands still while an advertisement covers it.
  time_ = Time::real();
  for (auto& finger : fingers_)
    if (!std::exchange(finger.isNew, false)) finger.now.wait(passed);
  std::vector<Touch> touches;
  bool isBusy = false;  // Where only one finger counts, the next one begins when the last one has ended.
  for (auto& heard : heard_) {
    if (isBusy && !heard.hasBegun) break;
    heard.tell(passed);
    touches.push_back(heard.known);
    isBusy |= !isMultiTouch_ && heard.known.phase != TouchPhase::Canceled;
  }
  return touches;
}

}  // namespace engine
