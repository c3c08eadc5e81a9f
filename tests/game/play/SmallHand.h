#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include <glm/glm.hpp>

namespace nibbets {

// One movement of a finger: it goes down at a place, moves on to another one, rests there and is lifted.
struct Gesture {
  using Place = std::function<glm::vec2()>;  // asked in each frame, since things move

  std::string what;
  Place from, to;
  int frames = 2;      // from the first place to the second
  int restFrames = 0;  // at the second place
};

// The hand of a small child. Its fingers do not wait for each other.
class SmallHand {
 public:
  // Says what a finger that is up does next, if anything. It is asked in each frame.
  using Choose = std::function<std::optional<Gesture>(int finger)>;

  SmallHand(int fingers, Choose choose) : fingers(static_cast<std::size_t>(fingers)), choose(std::move(choose)) {}

  void frame();   // call it before each frame of the game
  void lift();    // all fingers
  void forget();  // for the moment when the system takes all fingers away from the game

 private:
  struct Finger {
    glm::vec2 at{0};
    std::optional<Gesture> gesture;
  };

  void move(int number, Finger& finger) const;

  std::vector<Finger> fingers;
  Choose choose;
};

}  // namespace nibbets
