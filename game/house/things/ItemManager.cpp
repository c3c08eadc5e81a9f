/*
 * Registers the things of the house and the boxes for things, eggs and stickers, and works out
 * which boxes can be opened. `TakeIn` records a thing and, if it is locked, may put it in a box or
 * unlock it along with its room. Adding a box for a thing or an egg only extends the lists, while
 * removing one sorts and selects the remaining boxes again. Sticker boxes have their own list,
 * which is saved as text on each change and read back at the start.
 */
#include "game/house/things/ItemManager.h"

#include <algorithm>
#include <cmath>

#include "engine/text/NumberText.h"
#include "framework/MathUtils.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomData.h"
#include "game/house/things/ItemBox.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"

namespace nibbets {
namespace {

// Removing erases all entries equal to the box. Adding does not look for duplicates.
template <class List, class Box>
void AddOrRemove(List& list, const Box& box, bool remove) {
  if (remove)
    std::erase(list, box);
  else
    list.push_back(box);
}

}  // namespace

void ItemManager::onCreated() {
  Instance.claim(this, Duplicate::NewestWins);
  ItemKeeper::Instance.set(this);
}

void ItemManager::onStarted() {
  SpawnSavedStickerBoxes();
  RefreshActiveBoxes();
  for (auto& box : activeHatchableBoxList) {
    // The two extremes are taken only here, so boxes that are added or removed later do not move
    // them. `RefreshActiveBoxes` has dropped the empty references that this loop would otherwise
    // follow.
    leftmostItemX = std::min(leftmostItemX, box->transform->position().x);
    rightmostItemX = std::max(rightmostItemX, box->transform->position().x);
  }
  HouseAreas::Instance->RecalculateActiveArea();
}

// ---- Things

void ItemManager::TakeIn(Ref<ItemBase> item) {
  // Registered before the lock is checked, so that a thing in a box can be found by its tag, too.
  AddItemReference(item);
  if (!item->IsLocked()) return;

  auto& house = *HouseAreas::Instance;
  const auto room = house.GetRoomDataOfItem(item);
  HouseItemData data;
  ItemBoxData boxData;
  // A room that unlocks as a whole needs no boxes: its things get their unlock time at once, even
  // if the table lists a box for them.
  if (room && room->unlockEntireRoom) {
    SavedData::SetString(item->savedataUnlockKey(), std::to_string(Time::unixSeconds()));
  } else if (HouseItemManagerData::ItemExists(item->itemTag, data) && data.TryGetBoxData(boxData)) {
    item->itemBox = house.SpawnItemBox(boxData.boxType);
    item->itemBox->SetUpBox(item, boxData);
    return;
  }
  house.RecalculateActiveArea();
}

void ItemManager::AddItemReference(Ref<ItemBase> item) {
  // Creates an empty entry for a new tag. For a known tag the newest thing wins, with a warning
  // unless the tag is empty, since all things without a tag share that one entry.
  auto& known = activeItemDict[item->itemTag];
  if (known && !item->itemTag.empty()) Log::warning("HouseItemManagerData - Registering an item reference that already has a valid reference entry.");
  known = item;
}

Ref<ItemBase> ItemManager::GetItem(const std::string& itemTag) const {
  const auto found = activeItemDict.find(itemTag);
  return found == activeItemDict.end() ? Ref<ItemBase>() : found->second;
}

Ref<ItemBox> ItemManager::GetItemBox(const std::string& itemKey) const {
  const auto item = GetItem(itemKey);
  return item ? item->itemBox : Ref<ItemBox>();
}

// ---- Boxes

void ItemManager::AddItemBoxReference(Ref<ItemBox> itemBox, bool removeFlag) {
  AddOrRemove(activeItemBoxList, itemBox, removeFlag);
  // The box stands in two lists, so it has to be added to and removed from both.
  // `RefreshActiveBoxes` sorts only this one.
  AddOrRemove(activeHatchableBoxList, Ref<HatchableBox>(itemBox), removeFlag);
  if (!removeFlag) return;
  // Listeners run when the box has left the lists, but before the other boxes are selected anew.
  OnUnlockItem(itemBox->item->itemTag);
  RefreshActiveBoxes();
  HouseAreas::Instance->RecalculateActiveArea();
}

void ItemManager::AddEggBoxReference(Ref<EggBox> eggBox, bool removeFlag) {
  AddOrRemove(activeEggBoxList, eggBox, removeFlag);
  AddOrRemove(activeHatchableBoxList, Ref<HatchableBox>(eggBox), removeFlag);
  if (!removeFlag) return;
  RefreshActiveBoxes();
  HouseAreas::Instance->RecalculateActiveArea();
}

Ref<EggBox> ItemManager::GetEggBox(const std::string& animalKey) const {
  for (auto& box : activeEggBoxList)
    if (box && box->GetAnimalKey() == animalKey) return box;
  return {};
}

// Sorts the boxes by their distance from the nursery, then decides which of them the player can open now.
void ItemManager::RefreshActiveBoxes() {
  auto& house = *HouseController::Instance;
  // Has to come before the sort, whose comparison follows each reference.
  std::erase_if(activeHatchableBoxList, [](auto& box) { return !box; });
  const float nursery = house.nurseryBed ? house.nurseryBed->transform->position().x : 0;
  // With the nursery at x = 10, boxes at 4, 13 and 18 are 6, 3 and 8 away, so the order becomes
  // 13, 4, 18. Boxes at equal distances keep their order.
  std::stable_sort(activeHatchableBoxList.begin(), activeHatchableBoxList.end(), [nursery](auto& a, auto& b) {
    return std::abs(a->transform->position().x - nursery) < std::abs(b->transform->position().x - nursery);
  });
  house.RecalculateActiveArea();

  const int stage = TutorialManager::Instance->tutorialStage;
  const bool canPay = CurrencyManager::Instance && CurrencyManager::Instance->GetCurrencyAmount(house.rewardCurrency.name) > 0;
  // Relies on the stages being numbered in the order of play. Before `CollectableRewardCompleted`
  // no box is selected; at that stage only the milk machine's is. Then, up to and including
  // `FirstStoryCompleted`, it is the nursery lamp's, provided that the player can pay. Later the
  // position of each box decides.
  if (stage <= TutorialManager::CollectableRewardCompleted)
    SelectOnly(GlobalConstants::MILK_MACHINE_TAG, stage == TutorialManager::CollectableRewardCompleted, canPay);
  else if (stage <= TutorialManager::FirstStoryCompleted)
    SelectOnly(GlobalConstants::NURSERY_LAMP_TAG, canPay, canPay);
  else
    SelectWithinReach(canPay);
  TryShowItemClickHint(stage > TutorialManager::FirstStoryCompleted);
}

// During the tutorial, only one box at a time can be opened.
void ItemManager::SelectOnly(const char* itemTag, bool selected, bool open) {
  // Loops over a copy, so that a box that leaves or joins the lists during `setActive` does not
  // break the iteration.
  const auto itemBoxes = activeItemBoxList;
  for (auto& box : itemBoxes) {
    if (!box) continue;
    // A box can be selected without being open: the milk machine's box is selected even when the
    // player cannot pay.
    box->isSelected = selected && box->item && box->item->itemTag == itemTag;
    box->setActive(box->isSelected && open);
  }
  const auto eggBoxes = activeEggBoxList;
  for (auto& box : eggBoxes)
    if (box) box->setActive(false);
}

void ItemManager::SelectWithinReach(bool open) {
  const auto& house = *HouseAreas::Instance;
  const auto boxes = activeHatchableBoxList;
  for (auto& box : boxes) {
    const auto place = box->transform->position();
    // Two conditions must hold: the box lies in the active area, give or take the buffer, and its
    // x lies in an active room. A box just past the edge, in a room that is not active, stays
    // closed.
    const bool reachable = house.activeAreaConfinerController->CheckPointWithinBufferedConfiner(place, MAX_ACTIVE_BOX_DIST_FROM_EDGE) &&
                           std::any_of(house.rooms.begin(), house.rooms.end(), [&](auto& room) { return room->isActive && room->Contains(place.x); });
    box->isSelected = reachable;
    box->setActive(reachable && open);
  }
}

void ItemManager::TryShowItemClickHint(bool hideHint) {
  auto& tutorial = *TutorialManager::Instance;
  if (hideHint) tutorial.HideClickItemHatchHint();
  // After `RefreshActiveBoxes` the list is sorted, so the hint goes to the open box nearest to the
  // nursery.
  for (auto& box : activeHatchableBoxList)
    if (box && box->isActive()) return tutorial.ShowClickItemHatchHint(box->transform);
}

// ---- Stickers

Ref<StickerParameterSO> ItemManager::GetStickerParameter(UnlockRequirement unlockRequirement, const std::string& key) const {
  for (auto& sticker : stickerList)
    if (sticker->unlockRequirement == unlockRequirement && sticker->key == key) return sticker;
  return {};
}

Ref<StickerBox> ItemManager::SpawnStickerBox(glm::vec3 pos, UnlockRequirement unlockReq, const std::string& key) {
  // Keeps the last match, whereas `GetStickerParameter` returns the first. Without a match it
  // stays empty, and the other overload logs an error and returns nothing.
  Ref<StickerParameterSO> last;
  for (auto& sticker : stickerList)
    if (sticker->unlockRequirement == unlockReq && sticker->key == key) last = sticker;
  return SpawnStickerBox(last, pos);
}

Ref<StickerBox> ItemManager::SpawnStickerBox(Ref<StickerParameterSO> stickerParams, glm::vec3 pos) {
  if (!stickerParams) {
    Log::error("Attempted to spawn a null StickerBox");
    return {};
  }
  const auto box = instantiate(stickerBoxTemplate)->get<StickerBox>();
  box->Init(stickerParams, pos);
  box->object->setActive(true);
  return box;
}

void ItemManager::AddStickerBoxReference(Ref<StickerBox> stickerBox, bool removeFlag) {
  AddOrRemove(activeStickerBoxList, stickerBox, removeFlag);
  SaveStickerBoxes();
}

void ItemManager::SaveStickerBoxes() const {
  // Each record is id;x;y;z and records are joined by "|", so sticker 7 at (1.5, 0, -2) can become
  // "7;1.5;0;-2". The decimal sign follows the device. Without boxes the text is empty, which
  // `SpawnSavedStickerBoxes` takes as nothing to do.
  std::string text;
  for (auto& box : activeStickerBoxList) {
    if (!box) continue;
    const auto place = box->transform->position();
    if (!text.empty()) text += "|";
    text += std::to_string(box->GetSticker()->id);
    for (float number : {place.x, place.y, place.z}) text += ";" + NumberText::write(number, Culture::device());
  }
  SavedData::SetString(STICKERBOX_SAVEDATA_KEY, text);
}

// Reads the whole saved text before spawning any box, because each new box overwrites the text. `ParseFloat` also understands
// numbers that were saved in another language, for example with a decimal comma.
void ItemManager::SpawnSavedStickerBoxes() {
  const auto text = SavedData::GetString(STICKERBOX_SAVEDATA_KEY);
  if (text.empty()) return;
  std::vector<std::pair<Ref<StickerParameterSO>, glm::vec3>> saved;
  for (auto& record : Split(text, '|')) {
    const auto fields = Split(record, ';');
    const auto id = NumberText::tryParse<int>(fields[0]);
    // Infinity marks a missing or unreadable number, so the one `isfinite` test below rejects
    // short records and broken numbers alike.
    const float missing = std::numeric_limits<float>::infinity();
    const float x = fields.size() < 4 ? missing : MathUtils::ParseFloat(fields[1], missing),
                z = fields.size() < 4 ? missing : MathUtils::ParseFloat(fields[3], missing);
    if (!id || !std::isfinite(x) || !std::isfinite(z)) {
      Log::warning("A saved sticker box cannot be read: " + record);
      continue;
    }
    // The saved y is not used; the height comes from the floor at the saved z. An id that no
    // sticker has adds nothing.
    for (auto& sticker : stickerList)
      if (sticker->id == *id) saved.push_back({sticker, {x, HouseFloor::GetFloorYFromZStatic(z), z}});
  }
  for (auto& [sticker, place] : saved) SpawnStickerBox(sticker, place);
}

void ItemManager::describe(Type<ItemManager>& type) {
  type.field("stickerBoxTemplate", &ItemManager::stickerBoxTemplate).field("stickerList", &ItemManager::stickerList);
  type.order(Hook::Created, -80).order(Hook::Started, 40);
}

}  // namespace nibbets
