/*
 * Holds the rows of creature data, which `AnimalManager` walks to find the unlocked creatures, to
 * list those of a stage and to count the locked ones.
 */
#pragma once

#include "game/backbone/Registry.h"
#include "game/creatures/AnimalData.h"

namespace nibbets {

// The table of all creatures.
class AnimalManagerData : public Registry<AnimalManagerData, AnimalData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple animal managers!";
  std::vector<Row> animalDict;
  std::vector<Row>& Rows() { return animalDict; }

  static void describe(Type<AnimalManagerData>& type) { type.field("animalDict", &AnimalManagerData::animalDict); }
};

}  // namespace nibbets
