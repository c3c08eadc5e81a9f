/*
 * Chooses the picture of a creature anew on each call from what the `AnimalManager` says now, and
 * is called again whenever a creature's stage changes. Nothing is kept between calls.
 */
#include "game/progression/eggs/EggUI.h"

namespace nibbets {
namespace {
// By how many units the collection shows the picture of an egg or a baby larger than its native size.
constexpr float kEggMargin = 110, kBabyMargin = 70;
}  // namespace

void EggUI::onCreated() {
  if (!mainImage) mainImage = object->get<Image>();
}

void EggUI::UpdateEggSprite() {
  const auto creature = AnimalManager::Instance->Data()->GetValue(animalKey);
  const auto stage = AnimalManager::Instance->GetAnimalStage(animalKey);
  const bool isOwned = !AnimalManager::Instance->IsAnimalLocked(animalKey);
  questionMarkObject->setActive(!isOwned);
  mainImage->setColour(isOwned ? glm::vec4(1) : lockedEggColor);
  // A locked creature falls through to the egg, whatever its stage. Stages are compared by their
  // order: anything above `Egg` that is not `Adult` is shown as a baby.
  if (isOwned && stage == AnimalManager::Adult)
    Show(creature.animalSprite, 0);
  else if (isOwned && stage > AnimalManager::Egg)
    Show(creature.animalBabySprite, kBabyMargin);
  else
    Show(creature.eggSprite, kEggMargin);
}

void EggUI::Show(const std::shared_ptr<Sprite>& sprite, float margin) {
  mainImage->setSprite(sprite);
  // Without a sprite the old size stays.
  if (sprite) UiRect::of(mainImage->object)->setSize(sprite->nativeSize() + margin);
}

void EggUI::describe(Type<EggUI>& type) {
  type.field("animalKey", &EggUI::animalKey).field("questionMarkObject", &EggUI::questionMarkObject).field("mainImage", &EggUI::mainImage);
}

}  // namespace nibbets
