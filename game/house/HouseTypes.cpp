/*
 * Ties the house's classes and enumerations to the text names by which data refers to them. A
 * single entry point, registerHouse, adds the central classes itself and then calls three helpers
 * for the economy, the story units and the rooms. The helpers sit in an unnamed namespace, so no
 * other source file can call them, and a class added to one of them is reached through
 * registerHouse alone. Nothing is kept here; the entries go into the shared Types registry.
 */
#include "game/house/HouseTypes.h"

#include "game/house/HouseController.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/purse/CurrencyManagerData.h"
#include "game/house/purse/HiddenRewardsManager.h"
#include "game/house/rooms/ConfinerController.h"
#include "game/house/rooms/DoorLoadMinigame.h"
#include "game/house/rooms/HouseWindow.h"
#include "game/house/rooms/RoomData.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/rooms/Trinket.h"
#include "game/house/rooms/UnlockableItemManager.h"
#include "game/house/things/FallsThroughThings.h"
#include "game/house/things/FoodItemManagerData.h"
#include "game/house/things/GetHouseItemByTag.h"
#include "game/house/things/HouseItemManagerData.h"
#include "game/house/things/ItemBox.h"
#include "game/house/things/ItemManager.h"
#include "game/house/things/LockHouseItem.h"
#include "game/house/things/UnlockHouseItem.h"
#include "game/house/windows/CurrencySlider.h"
#include "game/house/windows/HouseUI.h"
#include "game/house/windows/HouseWatchAdUI.h"
#include "game/house/windows/InventoryItemUI.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/house/windows/MovingUIInventoryItem.h"
#include "game/house/windows/MovingUIInventoryItemSlot.h"
#include "game/house/windows/RequireItemUI.h"
#include "game/house/windows/ShopPetAnimator.h"
#include "game/house/windows/ShopUI.h"
#include "game/house/windows/StartUI.h"

namespace nibbets {
namespace {

// Each name is a string written out apart from the class, so renaming a class in C++ leaves the
// name that data uses as it was. Changing the string is what breaks existing data.
void registerStoryUnits() {
  Types::add<GetHouseItemByTag>("GetHouseItemByTag");
  Types::add<LockHouseItem>("LockHouseItem");
  Types::add<UnlockHouseItem>("UnlockHouseItem");
}

// HiddenRewardAsset has no include under its own name; it comes in with the headers listed above,
// so dropping one that looks unneeded can stop this from compiling.
void registerEconomy() {
  Types::add<CurrencySlider>("CurrencySlider");
  Types::add<ShopUI>("ShopUI");
  Types::add<InventoryItemUI>("InventoryItemUI");
  Types::add<MovingUIInventoryItem>("MovingUIInventoryItem");
  Types::add<MovingUIInventoryItemSlot>("MovingUIInventoryItemSlot");
  Types::add<HouseWatchAdUI>("HouseWatchAdUI");
  Types::add<ShopPetAnimator>("ShopPetAnimator");
  Types::add<HiddenRewardAsset>("HiddenRewardAsset");
  Types::add<HiddenRewardsManager>("HiddenRewardsManager");
  // Enumerations need their values spelled out as pairs of text and enumerator. A new enumerator
  // does not appear here by itself; it needs its own pair.
  Types::enumeration<AnimationType>("AnimationType", {{"SlideIn", AnimationType::SlideIn}, {"FadeIn", AnimationType::FadeIn}});
  Types::enumeration<SlideInLocationType>("SlideInLocationType", {{"top", SlideInLocationType::top},
                                                                  {"bottom", SlideInLocationType::bottom},
                                                                  {"left", SlideInLocationType::left},
                                                                  {"right", SlideInLocationType::right}});
}

// Has the same name as nibbets::registerRooms in RoomTypes.cpp, but internal linkage keeps the two
// apart. Including RoomTypes.h here would make the plain call in registerHouse ambiguous. Seven of
// these classes are registered there too, under the same names, so a renamed string has to change
// in both places.
void registerRooms() {
  Types::add<RoomData>("RoomData");
  Types::add<ConfinerController>("ConfinerController");
  Types::add<ActiveAreaConfinerController>("ActiveAreaConfinerController");
  Types::add<ConfinerBorderShadow>("ConfinerBorderShadow");
  Types::add<InactiveAreaMask>("InactiveAreaMask");
  Types::add<DoorLoadMinigame>("DoorLoadMinigame");
  Types::add<Trinket>("Trinket");
  Types::add<RoomUnlockAsset>("RoomUnlockAsset");
  Types::add<RoomUnlockManager>("RoomUnlockManager");
  Types::add<RoomUnlockManagerData>("RoomUnlockManagerData");
  Types::add<UnlockableItemAsset>("UnlockableItemAsset");
  Types::add<UnlockableItemManager>("UnlockableItemManager");
  Types::add<UnlockableItemManagerData>("UnlockableItemManagerData");
}

}  // namespace

void registerHouse() {
  Types::add<HouseController>("HouseController");
  Types::add<HouseUI>("HouseUI");
  Types::add<StartUI>("StartUI");
  Types::add<FoodItemManager>("FoodItemManager");
  Types::add<FoodItemManagerData>("FoodItemManagerData");
  Types::add<HouseManager>("HouseManager");
  Types::add<HouseItemManager>("HouseItemManager");
  Types::add<HouseItemManagerData>("HouseItemManagerData");
  Types::add<ItemManager>("ItemManager");
  Types::add<ItemBase>("ItemBase");
  Types::add<HouseWindow>("HouseWindow");
  Types::add<ItemBox>("ItemBox");
  Types::add<ItemPurchasePopUp>("ItemPurchasePopUp");
  Types::add<RequireItemUI>("RequireItemUI");
  Types::add<CollectibleReward>("CollectibleReward");
  Types::add<FallsThroughThings>("FallsThroughThings");
  Types::add<CurrencyManager>("CurrencyManager");
  Types::add<CurrencyManagerData>("CurrencyManagerData");
  Types::enumeration<BoxType>("BoxType", {{"square", BoxType::square}, {"tall", BoxType::tall}, {"wide", BoxType::wide}});
  // The helpers run last, after the classes above, and each is called once per call of
  // registerHouse.
  registerEconomy();
  registerStoryUnits();
  registerRooms();
}

}  // namespace nibbets
