#pragma once

#include <functional>
#include <list>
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
  // What the game hears of a finger. The finger itself may be lifted already, and its source down again as another one.
  struct Heard {
    Touch known;            // what the game knows now
    Touch next;             // what the game hears next
    bool hasBegun = false;  // The game has been told of the finger.

    void tell(float passed);
  };
  struct Finger {
    std::int64_t source;
    Touch start;                 // how the finger came down
    Touch now;                   // what the finger does, whether the game hears of it or not
    Heard* heard = nullptr;      // null while the game does not hear of the finger
    bool waits = true;           // The game may still hear of the finger, when it moves or is lifted.
    bool isNew = true;           // until the next frame
    bool hasLed = false;         // The finger has led, and had to give way to another one.
    bool hasSeenChange = false;  // The picture has changed since the finger came down.
  };
  struct Tap {
    glm::vec2 place{0};
    double time = -1;  // before the start
    std::function<bool()> isGone;
  };

  Finger* find(std::int64_t source);
  Finger* leader();  // null with multi-touch
  int lowestFreeNumber() const;
  bool isSecondTap(glm::vec2 place) const;
  bool mayLead(const Finger& finger);
  bool countsAsTap(const Finger& finger);
  void hear(Finger& finger);
  void giveWay(Finger& finger);
  void leaveOutWaiting();
  void forget(std::int64_t source);

  std::vector<Finger> fingers_;  // that are down
  std::list<Heard> heard_;       // in the order in which they begin; a list, since fingers point into it
  Tap lastTap_;
  double time_ = 0;  // of the last frame
  bool isMultiTouch_ = true;
};

}  // namespace engine
