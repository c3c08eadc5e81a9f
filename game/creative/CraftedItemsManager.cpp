/*
 * Holds the list of crafted items and keeps it in step with the picture files in one folder. At
 * the start each file name is turned back into an item, and hats get their wearers from the
 * creatures' saves. A new item first gets a number, then a file named after it, then its place in
 * the list. Lookups search that list from the front and hand out shared pointers to its items.
 */
#include "game/creative/CraftedItemsManager.h"

#include <algorithm>
#include <map>

#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "framework/saving/SavedData.h"
#include "game/creative/CraftedItemFile.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseController.h"

namespace nibbets {
namespace {

std::string Folder() { return Folders::data() + "/CraftedItems"; }

// Maps the number of each hat that is worn to the key of its creature.
std::map<int, std::string> HatOwners() {
  std::map<int, std::string> owners;
  if (!AnimalManager::Instance) return owners;
  constexpr int none = -1;
  // `emplace` keeps the first entry, so if two creatures claim the same hat, the first one in the
  // dictionary gets it.
  for (auto& creature : AnimalManager::Instance->data->animalDict)
    if (const int hat = SavedData::ReadInt(CraftedHat::OWNER_SAVED_DATA_STRING + creature.Key, none); hat != none) owners.emplace(hat, creature.Key);
  return owners;
}

}  // namespace

void CraftedItemsManager::onCreated() {
  // A second manager stops here, before it reads the files again.
  if (!Instance.claim(this)) return;
  object->surviveSceneChanges();
  // If a file operation fails, the game goes on with the items that were added before the error.
  try {
    LoadCraftedItems();
  } catch (const FileError& error) {
    Log::error(std::string("CraftedItemsManager - ") + error.what());
  }
}

// ---- Files

void CraftedItemsManager::LoadCraftedItems() {
  if (!Files::folderExists(Folder())) {
    Log::info("create new crated items folder");
    Files::createFolder(Folder());
  }
  const auto owners = HatOwners();
  for (auto& path : Files::listFiles(Folder(), "Item*")) {
    const auto item = CraftedItemFile::Read(path);
    if (!item) {
      Log::warning("CraftedItemsManager - \"" + Files::nameOf(path) + "\" is no crafted item, and is left alone");
      continue;
    }
    const auto owner = owners.find(item->itemID);
    // The owners are known by hat number alone; the cast keeps a drawing with the same number from
    // being given a wearer.
    if (const auto hat = std::dynamic_pointer_cast<CraftedHat>(item); hat && owner != owners.end()) hat->animalKey = owner->second;
    // Without saving, the item keeps the number from its file name, and the file is not written
    // again.
    AddCraftedItem(item, false);
  }
}

void CraftedItemsManager::SaveCraftedItem(CraftedItemBase& item) {
  // The path is set again only after the file is written, so an empty path afterwards means that
  // saving failed.
  item.texturePath.clear();
  try {
    const auto texture = item.GetItemTexture();
    if (!texture) throw std::runtime_error("an item without a picture cannot be kept");
    const auto path = Files::join(Folder(), CraftedItemFile::NameFor(item));
    Files::createFolder(Folder());
    Files::writeAtomic(path, texture->toPng());
    item.texturePath = path;
    Log::info("Saved image " + path);
  } catch (const std::exception& error) {
    Log::error(std::string("CraftedItemsManager - ") + error.what());
  }
}

// ---- What comes and goes

int CraftedItemsManager::AddCraftedItem(Item item, bool save) {
  if (save) {
    // The number has to be set before saving, because it is part of the file name.
    item->itemID = GetNewId();
    SaveCraftedItem(*item);
  }
  craftedItems.push_back(item);
  return item->itemID;
}

// Starts at the number of items and goes up to the first free number. With items 0, 1 and 3 it
// tries 3, which is taken, and returns 4. Numbers of deleted items can come back: after 2 is
// deleted from 0, 1 and 2, the next item is 2 again.
int CraftedItemsManager::GetNewId() const {
  int id = static_cast<int>(craftedItems.size());
  while (IsIdOccupied(id)) ++id;
  return id;
}

bool CraftedItemsManager::DeleteCraftedItem(int itemID) {
  // This copy of the pointer keeps the item alive while it is marked and taken off the list.
  const auto item = GetCraftedItem(itemID);
  if (!item) return false;
  item->DeleteItemTexture();
  item->MarkDeleted();
  std::erase(craftedItems, item);
  return true;
}

int CraftedItemsManager::CreateDefaultDrawing() {
  const auto& original = *HouseController::Instance->defaultDrawing->texture;
  const auto texture = std::make_shared<Texture>(original.width(), original.height());
  // The pixels are copied, so the new drawing does not share its texture object with the default
  // one.
  texture->setPixels(original.pixels());
  const auto drawing = std::make_shared<CraftedDrawing>();
  // The picture has to be set before the item is added, since saving refuses an item without one.
  drawing->SetItemTexture(texture);
  const int id = AddCraftedItem(drawing, true);
  texture->apply(false, true);
  return id;
}

// ---- Looking things up

template <class Condition>
CraftedItemsManager::Items CraftedItemsManager::Select(Condition condition) const {
  // The result is a list of its own in the same order, so a caller can delete items while going
  // through it.
  Items selected;
  std::copy_if(craftedItems.begin(), craftedItems.end(), std::back_inserter(selected), condition);
  return selected;
}

CraftedItemsManager::Item CraftedItemsManager::GetCraftedItem(int itemID) const {
  const auto found = std::find_if(craftedItems.begin(), craftedItems.end(), [&](auto& item) { return item->itemID == itemID; });
  return found == craftedItems.end() ? nullptr : *found;
}

CraftedItemsManager::Item CraftedItemsManager::GetCraftedItem(ItemType type, int itemID) const {
  const auto found = std::find_if(craftedItems.begin(), craftedItems.end(), [&](auto& item) { return item->type == type && item->itemID == itemID; });
  return found == craftedItems.end() ? nullptr : *found;
}

std::shared_ptr<CraftedDrawing> CraftedItemsManager::GetCraftedItemDrawing(int itemID) const {
  return std::dynamic_pointer_cast<CraftedDrawing>(GetCraftedItem(ItemType::Drawing, itemID));
}

CraftedItemsManager::Items CraftedItemsManager::GetAllCraftedItemsOfType(ItemType type) const {
  return Select([&](auto& item) { return item->type == type; });
}

CraftedItemsManager::Items CraftedItemsManager::GetAllFreeCraftedItems(ItemType itemType, TemplateType templateType) const {
  return Select([&](auto& item) { return item->type == itemType && item->IsFree(templateType); });
}

int CraftedItemsManager::GetFreeCraftedItemsCount(ItemType itemType, TemplateType templateType) const {
  return static_cast<int>(GetAllFreeCraftedItems(itemType, templateType).size());
}

}  // namespace nibbets
