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
  const auto found = std::ranges::find_if(fingers_, [source](auto& finger) { return finger.source == source && !finger.isOver; });
  return found == fingers_.end() ? nullptr : &*found;
}

// ---- What the device reports

void Hands::comeDown(std::int64_t source, glm::vec2 place) {
  if (find(source)) return;
  Finger finger{source, place, {0, place}, {}, {}};
  finger.now.isSecondTap = isSecondTap(place);
  const bool isMeant = !finger.now.isSecondTap || !lastTap_.isGone || !lastTap_.isGone();
  const auto* leading = isMultiTouch_ ? nullptr : leader();
  const bool isFree = !leading || leading->now.rests();
  const bool isDecided = !isFree && (leading->now.seconds >= Touch::kShortly || leading->now.way >= kStroke);
  if (isDecided) finger.part = Part::Out;
  if (isFree && isMeant) leaveOutOthers();
  fingers_.push_back(finger);
  if (isFree && isMeant) hear(source);
}

void Hands::move(std::int64_t source, glm::vec2 place) {
  auto* finger = find(source);
  if (!finger || finger->now.position == place) return;
  const bool goesOn = finger->now.moveTo(place);
  if (finger->part == Part::Heard) finger->reports.push_back({TouchPhase::Moved, place});
  if (finger->part == Part::Waits && finger->now.hasMoved && mayLead(*finger)) hear(source);
  if (!goesOn || find(source)->part != Part::Heard) return;
  for (auto& other : fingers_) other.hasSeenChange |= other.source != source;
}

void Hands::lift(std::int64_t source, glm::vec2 place) {
  move(source, place);
  if (const auto* finger = find(source); finger && countsAsTap(*finger)) hear(source);
  auto* finger = find(source);  // only now, because `hear` may move all fingers to another place in memory
  if (!finger) return;
  if (finger->part != Part::Heard) {
    // A player who taps on and on does not paint yet. With multi-touch, the next tap may already mean what has come up.
    if (!isMultiTouch_ && finger->now.isSecondTap) lastTap_.time = time_;
    return forget(source);
  }
  const bool hasRested = !finger->now.hasMoved && !finger->now.hasJustComeDown();
  end(*finger, hasRested && finger->hasSeenChange ? TouchPhase::Canceled : TouchPhase::Ended);
  if (finger->now.hasMoved) leaveOutOthers();
}

void Hands::cancel(std::int64_t source) {
  auto* finger = find(source);
  if (!finger) return;
  if (finger->part != Part::Heard) return forget(source);
  end(*finger, TouchPhase::Canceled);
}

void Hands::cancelAll() {
  std::erase_if(fingers_, [](auto& finger) { return finger.part != Part::Heard; });
  for (auto& finger : fingers_)
    if (!finger.isOver) end(finger, TouchPhase::Canceled);
}

void Hands::end(Finger& finger, TouchPhase how) {
  finger.isOver = true;
  finger.reports.push_back({how, finger.now.position});
}

void Hands::forget(std::int64_t source) {
  std::erase_if(fingers_, [source](auto& finger) { return finger.source == source && !finger.isOver; });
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
  const auto* leading = on ? nullptr : leader();
  for (auto& finger : fingers_) {
    if (finger.part != Part::Heard) finger.part = Part::Out;
    if (leading && &finger != leading && !finger.isOver) end(finger, TouchPhase::Canceled);
  }
}

Hands::Finger* Hands::leader() {
  const auto found = std::ranges::find_if(fingers_, [](auto& finger) { return finger.part == Part::Heard && !finger.isOver; });
  return found == fingers_.end() ? nullptr : &*found;
}

bool Hands::mayLead(const Finger& finger) {
  const auto* leading = isMultiTouch_ ? nullptr : leader();
  if (!leading || leading->now.rests()) return true;
  return leading->now.way < kStroke && finger.now.way - leading->now.way >= Touch::kSlip;
}

// True for a finger that is lifted before the one that leads has moved, or that had to give way to such a tap and means one, too.
bool Hands::countsAsTap(const Finger& finger) {
  if (isMultiTouch_ || finger.part != Part::Waits || finger.now.isSecondTap) return false;
  if (finger.hasLed && !finger.now.hasJustComeDown()) return false;  // such as a thumb that is lifted while a finger presses a button
  const auto* leading = leader();
  return leading ? !leading->now.hasMoved : finger.hasLed;
}

void Hands::leaveOutOthers() {
  if (isMultiTouch_) return;
  for (auto& finger : fingers_)
    if (finger.part == Part::Waits) finger.part = Part::Out;
}

// The finger begins for the game where it came down.
void Hands::hear(std::int64_t source) {
  if (auto* leading = isMultiTouch_ ? nullptr : leader()) giveWay(*leading);
  auto& finger = *find(source);
  finger.heard.finger = lowestFreeNumber();
  finger.part = Part::Heard;
  finger.reports = {{TouchPhase::Began, finger.start}};
  if (finger.now.position != finger.start) finger.reports.push_back({TouchPhase::Moved, finger.now.position});
}

// The finger may come back when it moves, unless it has painted.
void Hands::giveWay(Finger& finger) {
  auto waiting = finger;
  waiting.part = finger.now.way < kStroke ? Part::Waits : Part::Out;
  waiting.hasLed = true;
  waiting.hasBegun = false;
  waiting.reports.clear();
  if (finger.hasBegun) {
    end(finger, TouchPhase::Canceled);
    fingers_.push_back(waiting);
  } else {
    finger = waiting;
  }
}

int Hands::lowestFreeNumber() const {
  const auto isFree = [this](int number) {
    return std::ranges::none_of(fingers_, [number](auto& finger) { return finger.part == Part::Heard && finger.heard.finger == number; });
  };
  int number = 0;
  while (!isFree(number)) ++number;
  return number;
}

// ---- What the game hears

// A finger that came and went between two frames begins in this one and ends in the next.
void Hands::tell(Finger& finger, float passed) {
  auto& heard = finger.heard;
  const auto before = heard.position;
  heard.phase = TouchPhase::Stationary;
  while (!finger.reports.empty()) {
    const auto report = finger.reports.front();
    finger.reports.pop_front();
    if (report.phase == TouchPhase::Began) {
      heard = {heard.finger, report.position};
      heard.isSecondTap = finger.now.isSecondTap;
      finger.hasBegun = true;
      return;
    }
    heard.moveTo(report.position);
    heard.phase = report.phase;
  }
  heard.movement = heard.position - before;
  heard.wait(passed);
}

std::vector<Touch> Hands::beginFrame() {
  std::erase_if(fingers_, [](auto& finger) { return finger.hasBegun && finger.heard.isOver(); });
  const auto passed = static_cast<float>(Time::real() - time_);  // The game's own time stands still while an advertisement covers it.
  time_ = Time::real();
  std::vector<Touch> touches;
  const auto add = [&](Finger& finger) {
    tell(finger, passed);
    touches.push_back(finger.heard);
  };
  for (auto& finger : fingers_) {
    if (!std::exchange(finger.isNew, false)) finger.now.wait(passed);
    if (finger.hasBegun) add(finger);
  }
  // Where only one finger counts, it begins when the last one has ended.
  const auto isBusy = [&] { return !isMultiTouch_ && std::ranges::any_of(touches, [](auto& touch) { return touch.phase != TouchPhase::Canceled; }); };
  for (auto& finger : fingers_)
    if (finger.part == Part::Heard && !finger.hasBegun && !isBusy()) add(finger);
  return touches;
}

}  // namespace engine
