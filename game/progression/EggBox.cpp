/*
 * Connects an egg box with the item manager, the purchase view and the hatching view. It passes
 * itself to the item manager with false on creation, and with true through SetUnlocked.
 */
#include "game/progression/EggBox.h"

#include "game/creatures/AnimalManager.h"
#include "game/house/ItemManager.h"
#include "game/house/ItemPurchasePopUp.h"
#include "game/progression/HatchingUI.h"

namespace nibbets {

void EggBox::onCreated() {
  HatchableBox::onCreated();
  ItemManager::Instance->AddEggBoxReference(this, false);
  PutPictureOnGround();
}

void EggBox::GoIfEmpty() {
  // A box stays while its animal is still Locked. Otherwise it is reported first and destroyed
  // after that, since the report passes the box itself.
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
