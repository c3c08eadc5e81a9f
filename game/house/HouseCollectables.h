#pragma once

#include "framework/Prelude.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

class CollectibleReward;
class Food;

// Keeps the rewards, stars and food that lie on the floor of the house until they are picked up or eaten.
class HouseCollectables {
 public:
  static constexpr const char* analytics_EggCurrencyKey = "egg";
  static constexpr std::size_t MOST_FOOD = 100;  // pieces of food whose saved places are kept up to date
  static inline Single<HouseCollectables> Instance;
  static inline StaticEvent<> OnCollectiblesSpawned;
  static inline StaticEvent<> OnIntroCurrencyPickedUp;  // no reward is left on the floor, apart from hidden ones

  CurrencyItem rewardCurrency{"reward"}, rewardStarCurrency{"star"};
  Ref<SceneObject> collectableTemplate, foodTemplate;

  std::vector<Ref<CollectibleReward>> collectibleRewards;
  std::vector<Ref<Food>> foodItems;

  Ref<CollectibleReward> SpawnCollectableReward(glm::vec3 pos, const std::string& currencyName, int amount, bool startInvisible, glm::vec3 dropForce,
                                                bool showHintIfNotPickedUp, const std::string& id, bool expires, bool dropAnimated);
  void UpdateCollectablesData();
  void DeleteCollectable(Ref<CollectibleReward> reward) { std::erase(collectibleRewards, reward); }
  void DeleteAllCollectables();
  bool CheckIfCollectibleExists(const std::string& id) const;
  void CheckForIntroCurrency();
  Ref<Transform> GetBabyFoodOnGround() const;

  static void describe(Type<HouseCollectables>& type);

 protected:
  HouseCollectables() = default;
  virtual ~HouseCollectables() = default;
  void SpawnCollectables();
  void ForgetOldFood();
};

}  // namespace nibbets
