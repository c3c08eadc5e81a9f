/*
 * Hands a place over to a creature and registers the fields that content may set.
 */
#include "game/house/places/Slot.h"

namespace nibbets {

void Slot::SetUpSlot(Ref<GrownAnimal> animal, glm::vec3 originalPos, Completed completionCallback) {
  activeAnimal = animal;
  // The creature has arrived, so it no longer counts as being on its way.
  intendedAnimal = {};
  onComplete = std::move(completionCallback);
  originalAnimalPos = originalPos;
  interruptIsInstant = false;
  // Callbacks that remember the previous number no longer match.
  ++stay;
}

void Slot::describe(Type<Slot>& type) {
  type.field("ID", &Slot::ID).field("animationName", &Slot::animationName).field("bone", &Slot::bone).field("positionOffset", &Slot::positionOffset);
  type.field("jumpIn", &Slot::jumpIn).field("dropIn", &Slot::dropIn).field("endSpeechBubble", &Slot::endSpeechBubble);
}

}  // namespace nibbets
