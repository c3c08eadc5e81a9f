#pragma once

#include <functional>

#include "engine/types/Argument.h"
#include "framework/Prelude.h"

namespace nibbets {

class Animal;
class GrownAnimal;

}  // namespace nibbets

// Declared here so that things of the house can have methods that content calls with a `GrownAnimal`, without including that
// class.
template <>
engine::Ref<nibbets::GrownAnimal> engine::mortalAs(engine::Mortal* mortal);

namespace nibbets {

// A place for one creature on a thing of the house.
struct Slot {
  virtual ~Slot() = default;
  using Completed = std::function<void(Ref<GrownAnimal>, bool success)>;

  int ID = 0;
  std::string animationName;
  std::string bone;  // the place is at this bone of the thing's skeleton; empty: at the thing itself
  glm::vec3 positionOffset{0};
  bool jumpIn = false;
  bool dropIn = false;
  bool endSpeechBubble = false;  // hides the speech bubble of a creature that takes this place

  Ref<GrownAnimal> intendedAnimal;  // the creature that is on its way here
  Ref<GrownAnimal> activeAnimal;
  glm::vec3 originalAnimalPos{0};  // where `activeAnimal` stood before, and returns to
  Completed onComplete;
  bool interruptIsInstant = false;
  int stay = 0;  // counts the creatures that were here, so that late callbacks can tell that their creature has left

  virtual bool IsEmpty() const { return !activeAnimal; }
  void SetUpSlot(Ref<GrownAnimal> animal, glm::vec3 originalPos, Completed completionCallback);

  static void describe(Type<Slot>& type);
};

}  // namespace nibbets
