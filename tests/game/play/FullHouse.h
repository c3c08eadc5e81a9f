#pragma once

namespace nibbets {

// A house in which everything is open to the player: all rooms and games, creatures of all ages, and money. Two things and one
// creature still wait in their boxes.
class FullHouse {
 public:
  static void save();      // writes the records of such a game; call it before the house is loaded
  static void decorate();  // gives the player drawings and hats; call it in the house
};

}  // namespace nibbets
