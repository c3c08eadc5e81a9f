#pragma once

#include <string>

#include "framework/Prelude.h"

namespace nibbets {

// The stars that an egg leaves behind. They fall once the player has seen the baby hatch. A saved note says that they are owed
// until then, so a player who leaves the house or the game too soon gets them at the next visit.
class HatchingStars {
 public:
  static constexpr const char* OwedPrefix = "Hatching_Stars_Owed_";  // before the creature's key

  static void Owe(const std::string& animalKey);
  static bool AreOwed(const std::string& animalKey);
  static void Drop(const std::string& animalKey, glm::vec3 place);  // if they are still owed
  static void DropAll();                                            // all that are owed, each before its baby
  // On the floor before a place in the nursery.
  static glm::vec3 FloorBefore(glm::vec3 place);
};

}  // namespace nibbets
