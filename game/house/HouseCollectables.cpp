#include "game/house/HouseCollectables.h"

#include <algorithm>

#include "framework/saving/SavedData.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {
namespace {

constexpr const char* kEggCurrencyReceived = "Egg_Currency_Received";

template <class Thing>
Ref<Thing> MakeOn(Ref<SceneObject> original) {
  const auto made = original ? instantiate(original) : Ref<SceneObject>();
  return made ? made->get<Thing>() : Ref<Thing>();
}

}  // namespace

// Records of a kind that this version does not know get no object, but stay in the saved list for newer versions.
void HouseCollectables::SpawnCollectables() {
  const auto records = HouseManager::Instance->GetCollectablesData();
  for (auto& record : records) {
    if (record->Is(CollectibleType::Currency)) {
      if (const auto reward = MakeOn<CollectibleReward>(collectableTemplate)) {
        reward->object->setActive(true);
        reward->Init(record);
        collectibleRewards.push_back(reward);
      }
    } else if (record->Is(CollectibleType::Food)) {
      if (const auto food = MakeOn<Food>(foodTemplate)) {
        food->Init(record);
        food->object->setActive(true);
        foodItems.push_back(food);
      }
    }
  }
  OnCollectiblesSpawned();
}

Ref<CollectibleReward> HouseCollectables::SpawnCollectableReward(glm::vec3 pos, const std::string& currencyName, int amount, bool startInvisible,
                                                                 glm::vec3 dropForce, bool showHintIfNotPickedUp, const std::string& id, bool expires,
                                                                 bool dropAnimated) {
  if (currencyName == analytics_EggCurrencyKey && SavedData::ReadInt(kEggCurrencyReceived, 0) == 0) SavedData::SetInt(kEggCurrencyReceived, 1);
  const auto reward = MakeOn<CollectibleReward>(collectableTemplate);
  if (!reward) return reward;
  reward->object->setActive(true);
  reward->transform->setPosition(pos);
  reward->Init(currencyName, amount, startInvisible, dropForce, showHintIfNotPickedUp, id, expires, dropAnimated);
  collectibleRewards.push_back(reward);
  return reward;
}

// Food beyond `MOST_FOOD` stays on the floor, but the saved place of the oldest piece is no longer updated.
void HouseCollectables::ForgetOldFood() {
  if (foodItems.size() > MOST_FOOD) foodItems.erase(foodItems.begin());
}

void HouseCollectables::UpdateCollectablesData() {
  const bool first = HouseCreatures::IsFirstTimePlaying();
  for (auto& reward : collectibleRewards) {
    if (!reward) continue;
    reward->GetData()->position = reward->RestingPlace();
    if (!first) reward->CheckForPlayableHint();
  }
  for (auto& food : foodItems)
    if (food && food->GetData()) food->GetData()->position = food->transform->position();
}

// `RemoveCollectable` takes each thing off these lists, so the loops go through copies.
void HouseCollectables::DeleteAllCollectables() {
  const auto rewards = collectibleRewards;
  for (auto& reward : rewards) {
    if (!reward) continue;
    HouseManager::Instance->RemoveCollectable(reward, false);
    destroy(Ref<SceneObject>(reward->object));
  }
  collectibleRewards.clear();
  const auto foods = foodItems;
  for (auto& food : foods) {
    if (!food) continue;
    HouseManager::Instance->RemoveCollectable(food, false);
    destroy(Ref<SceneObject>(food->object));
  }
  HouseManager::Instance->SaveCollectableItems();
}

bool HouseCollectables::CheckIfCollectibleExists(const std::string& id) const {
  return std::any_of(collectibleRewards.begin(), collectibleRewards.end(), [&](auto& reward) { return reward && reward->GetData()->id == id; });
}

// Completes the tutorial's first reward once no reward is left on the floor. Rewards with an `id` come from hiding places and do
// not count: a new player need not find them.
void HouseCollectables::CheckForIntroCurrency() {
  if (CheckIfCollectibleExists("")) return;
  OnIntroCurrencyPickedUp();
  TutorialManager::Instance->SetCompletedTutorialStage(TutorialManager::CollectableRewardCompleted);
  ItemManager::Instance->RefreshActiveBoxes();
}

Ref<Transform> HouseCollectables::GetBabyFoodOnGround() const {
  for (auto& food : foodItems)
    if (food && food->foodSlot.canEatKid) return food->transform;
  return {};
}

void HouseCollectables::describe(Type<HouseCollectables>& type) {
  using H = HouseCollectables;
  type.field("rewardCurrency", &H::rewardCurrency).field("rewardStarCurrency", &H::rewardStarCurrency);
  type.field("collectableTemplate", &H::collectableTemplate).field("foodTemplate", &H::foodTemplate);
}

}  // namespace nibbets
