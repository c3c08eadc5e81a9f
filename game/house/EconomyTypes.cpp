/*
 * Enters the types of the house economy in the type registry, each under a fixed text name:
 * components and assets as types, and two kinds of animation setting as enumerations. It has to
 * run before anything looks one of them up by name.
 */
#include "game/house/EconomyTypes.h"

#include "game/house/HiddenRewardsManager.h"
#include "game/house/HouseWatchAdUI.h"
#include "game/house/InventoryItemUI.h"
#include "game/house/ShopPetAnimator.h"

namespace nibbets {

void registerEconomy() {
  Types::add<InventoryItemUI>("InventoryItemUI");
  Types::add<HouseWatchAdUI>("HouseWatchAdUI");
  Types::add<ShopPetAnimator>("ShopPetAnimator");
  Types::add<HiddenRewardAsset>("HiddenRewardAsset");
  Types::add<HiddenRewardsManager>("HiddenRewardsManager");
  // The quoted names stand apart from the enumerators, so renaming one in C++ leaves the text as
  // it was.
  Types::enumeration<AnimationType>("AnimationType", {{"SlideIn", AnimationType::SlideIn}, {"FadeIn", AnimationType::FadeIn}});
  Types::enumeration<SlideInLocationType>("SlideInLocationType", {{"top", SlideInLocationType::top},
                                                                  {"bottom", SlideInLocationType::bottom},
                                                                  {"left", SlideInLocationType::left},
                                                                  {"right", SlideInLocationType::right}});
}

}  // namespace nibbets
