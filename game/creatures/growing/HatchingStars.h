#pragma once

#include <string>

#include "framework/Prelude.h"

namespace nibbets {

// The stars that an egg leaves behind. They fall when everybody has seen the baby, and are owed until then: whoever leaves
// the house or the game too soon finds them at the next visit.
class HatchingStars {
 public:
  static constexpr const char* OwedPrefix = "Hatching_Stars_Owed_";  // before the creature's key

  static void Owe(const std::string& animalKey);
  static bool AreOwed(const std::string& animalKey);
  static void Drop(const std::string& animalKey, glm::vec3 place);  // if they are still owed
  static void DropAll();                                            // each before its baby
  // On the floor before a place in the nursery.
  static glm::vec3 FloorBefore(glm::vec3 place);
};

}  // namespace nibbets
