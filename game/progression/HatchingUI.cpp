#include "game/progression/HatchingUI.h"

#include "game/backbone/CanvasReferences.h"
#include "game/backbone/TouchControls.h"
#include "game/creatures/AnimalManager.h"
#include "game/house/ItemBox.h"
#include "game/house/ItemManager.h"
#include "game/progression/EggBox.h"
#include "game/progression/StickerBox.h"

namespace nibbets {
namespace {

void BackToHouse() {
  ItemManager::Instance->isOpeningItem = false;
  TouchControls::Instance->EnableTouches(true);
  if (CanvasReferences::Instance) CanvasReferences::Instance->graphicRaycaster->receivesHits = true;
}

}  // namespace

void HatchingUI::Open(Ref<ItemBox> itemBox) {
  const auto item = itemBox->item;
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
