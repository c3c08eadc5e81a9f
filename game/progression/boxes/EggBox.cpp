/*
 * Ties a hatchable box to one creature. It registers with `ItemManager` when created, and goes
 * away at the start if the creature is no longer locked.
 */
#include "game/progression/boxes/EggBox.h"

#include "game/creatures/growing/AnimalManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/eggs/HatchingUI.h"

namespace nibbets {

void EggBox::onCreated() {
  // Has to come first: it finds the picture that `PutPictureOnGround` moves.
  HatchableBox::onCreated();
  ItemManager::Instance->AddEggBoxReference(this, false);
  PutPictureOnGround();
}

void EggBox::GoIfEmpty() {
  if (AnimalManager::Instance->GetAnimalStage(animalID) == AnimalManager::Locked) return;
  SetUnlocked();
  destroy(Ref<SceneObject>(object));
}

void EggBox::SetUnlocked() { ItemManager::Instance->AddEggBoxReference(this, true); }
void EggBox::OpenHatching() { HatchingUI::Instance->Open(Ref<EggBox>(this)); }

void EggBox::OpenPurchasePopUp() {
  if (ItemPurchasePopUp::Instance) ItemPurchasePopUp::Instance->Open(starPosition->position(), {}, this, "", {});
}

}  // namespace nibbets
