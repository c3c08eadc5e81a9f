#include "game/furniture/PlayThing.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// One that is still on its way there is let go as from any thing. Whoever came right out of a fall counts as idle while it is
// busy already.
void PlayThing::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  auto* slot = PlaceOf(animal);
  const bool isBusy = slot && (animal->bodyState() == Body::Animating || animal->bodyState() == Body::Idle);
  if (!isBusy) return SlotItem::Interrupt(animal, instant, std::move(callback));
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
