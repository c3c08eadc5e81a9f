#include "game/creative/HatController.h"

#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/saving/SavedData.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"
#include "game/progression/hints/SlotHint.h"

namespace nibbets {
namespace {

constexpr float kWidePicture = 512, kWidePictureOnHead = 7.66f;
constexpr float kBeforeTheHead = -0.001f;

}  // namespace

void HatController::onCreated() {
  if (!meshRend) meshRend = hatGO->get<MeshRenderer>();
}

void HatController::onStarted() {
  HideHat();
  LoadHat();
}

void HatController::LoadHatOf(const std::string& key) {
  animalKey = key;
  LoadHat();
}

void HatController::LoadHat() {
  if (auto hat = HatOf(animalKey)) SetHat(std::move(hat));
}

// Returns none if the saved hat belongs to another creature, which a damaged save may claim.
std::shared_ptr<CraftedHat> HatController::HatOf(const std::string& key) {
  const int id = SavedData::ReadInt(HatString + key, NO_HAT);
  if (id < 0 || !CraftedItemsManager::Instance) return nullptr;
  auto hat = std::dynamic_pointer_cast<CraftedHat>(CraftedItemsManager::Instance->GetCraftedItem(ItemType::Hat, id));
  const bool isIts = hat && (hat->IsFree({}) || hat->animalKey == key);
  return isIts && hat->GetItemTexture() ? hat : nullptr;
}

glm::vec2 HatController::SizeOf(const Texture& picture) { return picture.size() / kWidePicture * kWidePictureOnHead; }

void HatController::SetHat(std::shared_ptr<CraftedHat> hat) {
  if (hatItem) hatItem->animalKey.clear();
  hatItem = std::move(hat);
  SavedData::SetInt(HatString + animalKey, hatItem ? hatItem->itemID : NO_HAT);
  if (!hatItem) return HideHat();
  hatItem->animalKey = animalKey;
  ForgetOtherOwners();
  hatMaterial = defaultHatMaterial->copy();
  hatMaterial->setMainTexture(hatItem->GetItemTexture());
  ShowHat();
}

// Removes this hat from the saves of all other creatures. New hats get the numbers of lost ones again, so a creature that has
// lost its hat could otherwise take this one at the next start.
void HatController::ForgetOtherOwners() const {
  for (auto& creature : AnimalManager::Instance->data->animalDict) {
    const auto record = HatString + creature.Key;
    if (creature.Key != animalKey && SavedData::ReadInt(record, NO_HAT) == hatItem->itemID) SavedData::SetInt(record, NO_HAT);
  }
}

void HatController::ShowHat() {
  const auto picture = hatItem ? hatItem->GetItemTexture() : nullptr;
  if (!picture) return;
  // Some mini-games draw creatures in front of other things; the hat has to be drawn there, too.
  if (const auto creature = object->get<SkeletonRenderer>()) {
    meshRend->setSortingLayer(creature->sortingLayer());
    meshRend->sortingOrder = creature->sortingOrder;
  }
  meshRend->setSharedMaterial(hatMaterial);
  hatGO->setActive(true);
  hatGO->transform->setLocalScale({SizeOf(*picture), 0});
  hatGO->transform->setLocalPosition({glm::vec2(hatItem->hatOffset), kBeforeTheHead});
}

// ---- While a hat is carried about

void HatController::OnDragStart() {
  if (std::exchange(hintShown, true)) return;
  if (const auto hint = HouseController::Instance->GetItemHint()) hint->ShowHint(hintObject);
}

void HatController::OnDragEnd() {
  if (std::exchange(hintShown, false)) HouseController::Instance->HideHints(hintObject);
}

void HatController::describe(Type<HatController>& type) {
  using Self = HatController;
  type.field("animalKey", &Self::animalKey).field("hatGO", &Self::hatGO).field("defaultHatMaterial", &Self::defaultHatMaterial);
  type.field("meshRend", &Self::meshRend).field("hintObject", &Self::hintObject);
}

}  // namespace nibbets
