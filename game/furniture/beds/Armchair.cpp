#include "game/furniture/beds/Armchair.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Animal.h"

namespace nibbets {

void Armchair::describe(Type<Armchair>& type) {
  type.base<Cradle>().field("armchairBodyTransform", &Armchair::armchairBodyTransform).field("swingSound", &Armchair::swingSound);
  type.method("PlaySwingAnimation", &Armchair::PlaySwingAnimation);
}

Slot* Armchair::PlaceToSleep(const Ref<GrownAnimal>& animal) { return NearestPlace(animal, kSleep); }

bool Armchair::Suits(const Slot& slot, const Animal& animal, const std::string& target) {
  const auto* place = IsFor(slot, kSleep) ? static_cast<const SleepSlot*>(&slot) : nullptr;
  return Cradle::Suits(slot, animal, target) && !(place && place->birdOnly && animal.animalType != AnimalData::Bird);
}

// The adult moves at once, so that its body shows that it is busy. The creak follows when the chair begins to rock.
void Armchair::StartMoving() {
  animator->setBool("Swinging", true);
  MoveSwinger();
}

void Armchair::StopMoving() { animator->setBool("Swinging", false); }

void Armchair::PlaySwingAnimation() {
  SoundManager::Play(transform, &swingSound);
  MoveSwinger();
}

void Armchair::MoveSwinger() {
  if (const auto adult = Swinger()) adult->PlayAnimation("interactions/bodyLeftChairSwing01", false, TrackBody);
}

// The chair stops when its kid wakes up, or when the grown-up who rocks it goes away.
void Armchair::onFrame() {
  Cradle::onFrame();
  if (animator->getBool("Swinging") && !(Swinger() && KidSleeps())) StopSwinging(true);
}

void Armchair::OnTap() {
  if (!Swinger()) animator->setTrigger("SwingTrigger");
}

}  // namespace nibbets
