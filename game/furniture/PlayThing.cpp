#include "game/furniture/PlayThing.h"

namespace nibbets {

// One that is still on its way there is let go as from any thing.
void PlayThing::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* slot = PlaceOf(animal);
  if (!slot || animal->bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Animating) return SlotItem::Interrupt(animal, instant, std::move(callback));
  slot->interruptIsInstant = instant;
  if (!instant && slot->jumpIn) animal->transform->setPosition(slot->originalAnimalPos);
  End(Stay(this, *slot), false);
  if (callback) callback();
}

SlotItem::Way PlayThing::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.movesThing = false;
  way.jumpOutSound = "N2-pet-jump-from floor";
  return way;
}

}  // namespace nibbets
