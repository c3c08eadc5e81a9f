#include "game/house/HouseTypes.h"

#include "game/house/CollectibleReward.h"
#include "game/house/CurrencyManager.h"
#include "game/house/CurrencyManagerData.h"
#include "game/house/FoodItemManagerData.h"
#include "game/house/HouseController.h"
#include "game/house/HouseItemManagerData.h"
#include "game/house/HouseManager.h"
#include "game/house/ItemBox.h"
#include "game/house/ItemManager.h"
#include "game/house/ItemPurchasePopUp.h"
#include "game/house/RequireItemUI.h"

namespace nibbets {

void registerHouse() {
  Types::add<HouseController>("HouseController");
  Types::add<FoodItemManager>("FoodItemManager");
  Types::add<FoodItemManagerData>("FoodItemManagerData");
  Types::add<HouseManager>("HouseManager");
  Types::add<HouseItemManager>("HouseItemManager");
  Types::add<HouseItemManagerData>("HouseItemManagerData");
  Types::add<ItemManager>("ItemManager");
  Types::add<ItemBase>("ItemBase");
  Types::add<ItemBox>("ItemBox");
  Types::add<ItemPurchasePopUp>("ItemPurchasePopUp");
  Types::add<RequireItemUI>("RequireItemUI");
  Types::add<CollectibleReward>("CollectibleReward");
  Types::add<CurrencyManager>("CurrencyManager");
  Types::add<CurrencyManagerData>("CurrencyManagerData");
  Types::enumeration<BoxType>("BoxType", {{"square", BoxType::square}, {"tall", BoxType::tall}, {"wide", BoxType::wide}});
}

}  // namespace nibbets
