#pragma once

#include <stdexcept>

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// Returns the creature as one that can walk: a kid or an adult. Throws for a baby; `verb` is what the story wanted it to do.
inline Ref<GrownAnimal> Walker(const Ref<Animal>& animal, const std::string& verb) {
  if (const auto grown = animal.as<GrownAnimal>()) return grown;
  throw std::runtime_error("Animal must be GrownAnimal (Adult or Kid) in order to be able to " + verb + "!");
}

// Calls `next` when a walk or jump has ended, but only if the creature has got to its target.
inline GrownAnimal::Ending WhenThere(std::function<void()> next) {
  return [next = std::move(next)](bool success) {
    if (success) next();
  };
}

}  // namespace nibbets
