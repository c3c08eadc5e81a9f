#pragma once

#include <functional>

#include "framework/Prelude.h"
#include "game/creatures/AnimalData.h"

namespace nibbets {

// A creature of the house, whatever its age.
class Animal : public Component {
 public:
  using Callback = std::function<void()>;

  std::string animalKey;  // which of the creatures it is
  AnimalData::AnimalType animalType = AnimalData::Animal;

  virtual void Init(const std::string& key) { animalKey = key; }
  virtual std::string GetAnimalKey() { return animalKey; }
  // Ends what it is doing, then calls back.
  virtual void GetInterrupted(bool /*instant*/, Callback callback) {
    if (callback) callback();
  }
  // Ends what it is saying.
  void HideBubble(bool /*instant*/, Callback callback) {
    if (callback) callback();
  }

  static void describe(Type<Animal>& type) { type.field("animalKey", &Animal::animalKey).field("animalType", &Animal::animalType); }
};

}  // namespace nibbets
