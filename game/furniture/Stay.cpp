/*
 * Reaches the creature through the slot, so these methods need a creature that is still there.
 */
#include "game/furniture/Stay.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

nibbets::Animal& Stay::Animal() const { return Grown(); }
GrownAnimal& Stay::Grown() const { return *slot->activeAnimal; }
bool Stay::IsCarried() const { return Grown().bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Dragging; }

Routine Stay::Landing() const {
  // Asks `IsOver()` first, because `Grown()` dereferences the slot's creature.
  co_await until([stay = *this] { return stay.IsOver() || stay.Grown().bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Jumping; });
}

}  // namespace nibbets
