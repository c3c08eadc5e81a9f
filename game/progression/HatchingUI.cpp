/*
 * Applies the result of opening an egg or a box, with one Open overload for each kind. An egg
 * grows its animal and moves the tutorial on, an item box gives way to its item, and an egg box
 * brings its animal to the Egg stage. Both of these boxes finish through BackToHouse.
 */
#include "game/progression/HatchingUI.h"

#include "framework/SavedData.h"
#include "game/backbone/CanvasReferences.h"
#include "game/backbone/TouchControls.h"
#include "game/backbone/UIManager.h"
#include "game/creatures/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/house/ItemBox.h"
#include "game/house/ItemManager.h"
#include "game/progression/Egg.h"
#include "game/progression/EggBox.h"
#include "game/progression/StickerBox.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {
namespace {

// Called last, once the box has been dealt with, because it lets the player touch the house again.
void BackToHouse() {
  ItemManager::Instance->isOpeningItem = false;
  TouchControls::Instance->EnableTouches(true);
  if (CanvasReferences::Instance) CanvasReferences::Instance->graphicRaycaster->receivesHits = true;
}

}  // namespace

// The first egg waits for a tap of the player; every other one was tapped.
void HatchingUI::Open(Ref<Egg> egg, bool instant) {
  if (instant) return;
  SavedData::SetInt(HouseController::FIRST_TIME_PLAYING_STRING, 0);
  AnimalManager::Instance->GrowAnimal(egg->GetAnimalKey());
  // A stage below the one already reached is ignored there, so hatching a later egg does not set
  // the tutorial back.
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::HatchFirstEgg);
  UIManager::Instance->ShowUI(true, true);
}

void HatchingUI::Open(Ref<ItemBox> itemBox) {
  const auto item = itemBox->item;
  // The modifier is subtracted: a box at x 4 with a modifier of 1 puts the item at x 3.
  item->transform->setPosition(itemBox->transform->position() - itemBox->boxData.positionModifier);
  item->object->setActive(true);
  itemBox->SetUnlocked();
  itemBox->Destroy();
  BackToHouse();
}

void HatchingUI::Open(Ref<EggBox> eggBox) {
  AnimalManager::Instance->UnlockAnimal(eggBox->GetAnimalKey(), AnimalManager::Egg);
  eggBox->SetUnlocked();
  destroy(Ref<SceneObject>(eggBox->object));
  BackToHouse();
}

void HatchingUI::Open(Ref<StickerBox> stickerBox) { stickerBox->SetUnlocked(); }

}  // namespace nibbets
