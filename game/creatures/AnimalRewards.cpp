/*
 * Drops three stars for a creature, and for a grown-up a sticker box as well. The saved stage
 * decides which, so it must be set before the call. Without a house controller nothing is dropped.
 */
#include "game/creatures/AnimalManager.h"
#include "game/house/CollectibleReward.h"
#include "game/house/HouseController.h"
#include "game/house/ItemManager.h"
#include "game/progression/StickerBox.h"

// What a creature brings the player when it has grown.
namespace nibbets {
namespace {

constexpr int kStars = 3;

// Those of a grown-up fall beside it, others around their middle.
glm::vec3 OffsetOf(int star, bool adult) {
  // Needs one entry for each star: places left out would be 0.
  constexpr float kBeside[kStars] = {-3.27f, -1.98f, 1.68f};
  if (adult) return {kBeside[star], 1, 0};
  const float side = star % 2 ? -1.0f : 1.0f;
  // Star 0 lands at x = 0, star 1 at -0.75 and star 2 at 0.75, because (star + 1) / 2 is a
  // whole-number division giving 0, 1, 1. The small z keeps them at different depths.
  return {side * 0.75f * static_cast<float>((star + 1) / 2), 0, 0.001f * static_cast<float>(star)};
}

}  // namespace

void AnimalManager::SpawnCollectables(glm::vec3 collectablePos, const std::string& animalKey) {
  if (!HouseController::Instance) return;
  auto& house = *HouseController::Instance;
  const bool adult = GetAnimalStage(animalKey) == Adult;
  const bool hint = adult && animalKey == HouseController::FirstAnimalKey;
  for (int star = 0; star < kStars; ++star) {
    const float jump = 3.0f * static_cast<float>(Random::range(1, 3));
    const auto reward = house.SpawnCollectableReward(collectablePos + OffsetOf(star, adult), house.rewardStarCurrency.name, 1, true, {0, jump, 0}, hint, "",
                                                     true, true);
    if (reward) reward->StartDropAnimation();
  }
  if (!adult) return;
  const auto sticker = ItemManager::Instance->GetStickerParameter(UnlockRequirement::Animal, animalKey);
  if (const auto box = ItemManager::Instance->SpawnStickerBox(sticker, collectablePos + glm::vec3(0, 1, 0))) box->StartDropAnimation();
}

}  // namespace nibbets
