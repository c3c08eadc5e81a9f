#include "game/furniture/Stay.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

GrownAnimal& Stay::Animal() const { return *slot->activeAnimal; }

Routine Stay::Landing() const {
  co_await until([stay = *this] { return stay.IsOver() || stay.Animal().bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Jumping; });
}

}  // namespace nibbets
