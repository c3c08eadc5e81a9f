/*
 * Keeps track of which creature lies in which place, fixed or extra. Creatures are looked up in
 * the house by key and stored in the slot as references.
 */
#include "game/furniture/NurseryBed.h"

#include "game/house/HouseController.h"

namespace nibbets {
namespace {
Ref<BabyAnimal> InHouse(const std::string& animalKey) {
  // Gives an empty reference without a house or without such a creature; the Add methods then
  // leave the slot empty.
  const auto object = HouseController::Instance ? HouseController::Instance->GetAnimalObject(animalKey) : Ref<SceneObject>();
  return object ? object->get<BabyAnimal>() : Ref<BabyAnimal>();
}
}  // namespace

GenericBabySlot* NurseryBed::GetBedSlotByAnimal(const std::string& animalKey) {
  const auto holds = [&](auto& animal) { return animal && animal->animalKey == animalKey; };
  for (auto& slot : bedSlots)
    if (holds(slot.activeAnimal) || holds(slot.activeBabyAnimal)) return &slot;
  Log::warning(object->name + " - " + animalKey + " is not active inside a Slot.");
  return nullptr;
}

GenericBabySlot* NurseryBed::GetExtraBedSlotByAnimal(Ref<Animal> animal) {
  for (auto& slot : extraBedSlots)
    if (animal && slot.activeBabyAnimal.id() == animal.id()) return &slot;
  Log::warning(object->name + " - The given Animal is not active inside a Slot.");
  return nullptr;
}

// An index out of range, also a negative one, makes at() throw. AddToExtraSlot takes its arguments
// in the opposite order.
void NurseryBed::AddToSlot(int index, const std::string& animalKey) { bedSlots.at(static_cast<std::size_t>(index)).activeBabyAnimal = InHouse(animalKey); }

void NurseryBed::AddToExtraSlot(const std::string& animalKey, int index) {
  extraBedSlots.at(static_cast<std::size_t>(index)).activeBabyAnimal = InHouse(animalKey);
}

void NurseryBed::Leave(const std::string& animalKey) {
  for (auto& slot : bedSlots)
    if (slot.activeBabyAnimal && slot.activeBabyAnimal->animalKey == animalKey) slot.activeBabyAnimal = nullptr;
}

}  // namespace nibbets
