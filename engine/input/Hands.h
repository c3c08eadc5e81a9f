#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "engine/input/Touch.h"

namespace engine {

// All fingers on the picture. Turns what the device reports of them into what the game hears: one phase of each finger a frame, and
// nothing of those that the player does not mean. `Touch` explains how these are told from the others.
//
// Where only one finger counts, such as in painting, one finger leads. Of those that come down within half a second, this is the one
// that gets farther, or that is lifted first; the game then hears of it from where it came down. The others are out until they are
// lifted, as soon as the player clearly paints.
class Hands {
 public:
  // `source` is any number that names the finger until it is lifted.
  void comeDown(std::int64_t source, glm::vec2 place);
  void move(std::int64_t source, glm::vec2 place);
  void lift(std::int64_t source, glm::vec2 place);
  void cancel(std::int64_t source);
  void cancelAll();

  void setMultiTouch(bool on);
  bool isMultiTouch() const { return isMultiTouch_; }
  void noteTap(glm::vec2 place, std::function<bool()> isGone);
  void noteChange();

  std::vector<Touch> beginFrame();  // what the game hears in this frame

 private:
  enum class Part { Heard, Waits, Out };  // The game hears of a finger that waits as soon as that moves.
  struct Report {
    TouchPhase phase;
    glm::vec2 position;
  };
  struct Finger {
    std::int64_t source;
    glm::vec2 start;
    Touch now;                   // what the finger does, whether the game hears of it or not
    Touch heard;                 // what the game knows
    std::deque<Report> reports;  // what the game has not been told of yet
    Part part = Part::Waits;
    bool isNew = true;           // until the next frame
    bool hasBegun = false;       // for the game
    bool isOver = false;         // The same source may be down again already, as another finger.
    bool hasLed = false;         // The finger has led, and had to give way to another one.
    bool hasSeenChange = false;  // The picture has changed since the finger came down.
  };
  struct Tap {
    glm::vec2 place{0};
    double time = -1;  // before the start
    std::function<bool()> isGone;
  };

  Finger* find(std::int64_t source);
  Finger* leader();
  int lowestFreeNumber() const;
  bool isSecondTap(glm::vec2 place) const;
  bool mayLead(const Finger& finger);
  bool countsAsTap(const Finger& finger);
  void hear(std::int64_t source);
  void giveWay(Finger& finger);
  void leaveOutOthers();  // all that wait
  void forget(std::int64_t source);
  static void end(Finger& finger, TouchPhase how);
  static void tell(Finger& finger, float passed);

  std::vector<Finger> fingers_;
  Tap lastTap_;
  double time_ = 0;  // of the last frame
  bool isMultiTouch_ = true;
};

}  // namespace engine
