#pragma once

#include "engine/testkit/SteppedGame.h"
#include "framework/Prelude.h"
#include "tests/game/play/Diary.h"

namespace nibbets {

// One movement of a finger: it goes down at a place, moves on to another one, rests there and is lifted.
struct Gesture {
  using Place = std::function<glm::vec2()>;  // asked in each picture, since things move
  static Place at(glm::vec2 place) {
    return [place] { return place; };
  }
  static float anyPress();  // seconds of a tap

  std::string what;
  Place from, to;        // without `to`, the finger taps: it only slides a little
  float seconds = 0.1f;  // from the first place to the second
  float rest = 0;        // seconds at the second place
};

// What a child holds in its hands.
struct Tablet {
  glm::ivec2 window{1280, 720};
  bool hasThumb = false;  // rests on an edge or a lower corner of the picture
  bool isSlow = false;    // shows 15 to 30 pictures a second

  static Tablet number(int number);  // three in a row have everything, and twelve are all that there are
};

// The hand of a small child. Its fingers do not wait for each other, tremble, slide when they tap, and often tap twice. Its heel may lie
// beside a finger, preferably on something that can be pressed.
class SmallHand {
 public:
  // Says what a finger that is up does next, if anything. It is asked in each picture.
  using Choose = std::function<std::optional<Gesture>(int finger)>;

  SmallHand(SteppedGame& game, const Tablet& tablet, Diary& diary, int fingers, Choose choose = {});

  float play();                // until the game shows its next picture; returns the seconds
  void make(Gesture gesture);  // this one alone, until its end
  void rest(float seconds);    // begins nothing
  void lift();                 // all fingers, and the thumb
  void forget();               // for the moment when the system takes all fingers away from the game

 private:
  struct Heel {
    float pause;  // seconds until it comes down
    bool isDown = false;
    glm::vec2 at{0};
    float rested = 0;  // seconds
  };
  struct Finger {
    std::optional<Gesture> gesture;
    std::optional<Heel> heel;
    int taps = 1;  // that are left
    bool isDown = false;
    glm::vec2 at{0}, tapEnd{0};
    float left = 0;   // seconds until it is at the second place
    float pause = 0;  // seconds until it comes down
    float still = 0;  // seconds until it moves
  };

  void begin(Finger& finger, Gesture gesture);
  float see();
  static void move(int source, Finger& finger, float seconds);
  static void comeDown(int source, Finger& finger);
  void moveHeel(int source, Finger& finger, float seconds);

  SteppedGame& game;
  const Tablet tablet;
  Diary& diary;
  std::vector<Finger> fingers;
  Choose choose;
  glm::vec2 thumb;  // as shares of the picture
  bool isThumbDown = false;
};

}  // namespace nibbets
