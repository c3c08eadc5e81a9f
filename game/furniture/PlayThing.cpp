#include "game/furniture/PlayThing.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

// Ends the stay of a creature that is busy here; one that is still jumping or walking is left to `SlotItem`. `Idle` counts as
// busy, too, because a creature gets this state when the end of its fall has already started its stay.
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
