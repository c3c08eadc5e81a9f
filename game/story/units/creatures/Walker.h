#pragma once

#include <stdexcept>

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// Only kids and grown-ups get anywhere by themselves; a story that sends a baby is told so.
inline Ref<GrownAnimal> Walker(const Ref<Animal>& animal, const std::string& verb) {
  if (const auto grown = animal.as<GrownAnimal>()) return grown;
  throw std::runtime_error("Animal must be GrownAnimal (Adult or Kid) in order to be able to " + verb + "!");
}

// What comes after the way, and only when it was walked or jumped to its end.
inline GrownAnimal::Ending WhenThere(std::function<void()> next) {
  return [next = std::move(next)](bool success) {
    if (success) next();
  };
}

}  // namespace nibbets
