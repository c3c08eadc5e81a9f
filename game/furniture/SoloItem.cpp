#include "game/furniture/SoloItem.h"

#include "game/creatures/GrownAnimal.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

bool SoloItem::Suits(const Slot&, const Animal& animal, const std::string&) { return animal.IsAdult(); }

bool SoloItem::InvitesCarried() const { return HouseCreatures::Instance->isAdultBeingDragged; }

SlotItem::Way SoloItem::WayInto(const Slot& slot) const {
  auto way = SlotItem::WayInto(slot);
  way.movesThing = false;
  way.jumpOutSound = "N2-pet-jump-from floor";
  return way;
}

void SoloItem::Leave(const Stay& stay) {
  TidyUp(stay);
  JumpOut(stay, [this, stay](bool) { End(stay, true); });
}

// Only a creature that plays a movement has to be called away: a jump or a flight reports by itself that it was interrupted.
void SoloItem::Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) {
  auto* slot = PlaceOf(animal);
  if (!slot || animal->bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Animating) return SlotItem::Interrupt(animal, instant, std::move(callback));
  CallAway(*slot, instant, std::move(callback));
}

}  // namespace nibbets
