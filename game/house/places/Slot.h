#pragma once

#include <functional>

#include "engine/types/Argument.h"
#include "framework/Prelude.h"

namespace nibbets {

class Animal;
class GrownAnimal;

}  // namespace nibbets

// Things of the house let content send them whole creatures, about which most of them know very little.
template <>
engine::Ref<nibbets::GrownAnimal> engine::mortalAs(engine::Mortal* mortal);

namespace nibbets {

// A place for one creature on a thing of the house.
struct Slot {
  virtual ~Slot() = default;
  using Completed = std::function<void(Ref<GrownAnimal>, bool success)>;

  int ID = 0;
  std::string animationName;
  std::string bone;  // of the thing; empty: its own place
  glm::vec3 positionOffset{0};
  bool jumpIn = false;
  bool dropIn = false;
  bool endSpeechBubble = false;  // whoever comes stops talking

  Ref<GrownAnimal> intendedAnimal;  // has announced itself
  Ref<GrownAnimal> activeAnimal;
  glm::vec3 originalAnimalPos{0};  // where it goes back to
  Completed onComplete;
  bool interruptIsInstant = false;
  int stay = 0;  // how many have been here: tells what belongs to the present one

  virtual bool IsEmpty() const { return !activeAnimal; }
  void SetUpSlot(Ref<GrownAnimal> animal, glm::vec3 originalPos, Completed completionCallback);

  static void describe(Type<Slot>& type);
};

}  // namespace nibbets
