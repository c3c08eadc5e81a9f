#include "game/furniture/NurseryBed.h"

namespace nibbets {

GenericBabySlot* NurseryBed::GetBedSlotByAnimal(const std::string& animalKey) {
  const auto holds = [&](auto& animal) { return animal && animal->animalKey == animalKey; };
  for (auto& slot : bedSlots)
    if (holds(slot.activeAnimal) || holds(slot.activeBabyAnimal)) return &slot;
  Log::warning(object->name + " - " + animalKey + " is not active inside a Slot.");
  return nullptr;
}

}  // namespace nibbets
