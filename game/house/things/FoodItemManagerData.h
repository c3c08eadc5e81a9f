#pragma once

#include "engine/draw/Sprite.h"
#include "game/backbone/Registry.h"

namespace nibbets {

// What a food looks like, and who may eat it.
struct FoodItemData {
  std::shared_ptr<Sprite> sprite;
  bool edibleByKid = false;
  bool edibleByAdult = false;

  static void describe(Type<FoodItemData>& type) {
    type.field("sprite", &FoodItemData::sprite).field("edibleByKid", &FoodItemData::edibleByKid).field("edibleByAdult", &FoodItemData::edibleByAdult);
  }
};

// The table of all foods.
class FoodItemManagerData : public Registry<FoodItemManagerData, FoodItemData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple food item managers!";

  std::vector<Row> foodItemDict;

  std::vector<Row>& Rows() { return foodItemDict; }
  bool ValueExists(const std::string& key) const { return Find(key); }
  FoodItemData GetValue(const std::string& key) const {  // for an unknown key, a food that nobody can eat
    const auto* row = Find(key);
    return row ? row->Value : FoodItemData();
  }
  // The foods that one age can eat, for example `EatenBy(&FoodItemData::edibleByKid)`.
  std::vector<const Row*> EatenBy(bool FoodItemData::*eater) const {
    std::vector<const Row*> rows;
    for (auto& row : All())
      if (row.Value.*eater) rows.push_back(&row);
    return rows;
  }

  static void describe(Type<FoodItemManagerData>& type) { type.field("foodItemDict", &FoodItemManagerData::foodItemDict); }
};

// Keeps the table of foods loaded in all scenes.
class FoodItemManager : public Component {
 public:
  static inline Single<FoodItemManager> Instance;

  Ref<FoodItemManagerData> data;

  Ref<FoodItemManagerData> Data() const { return data; }

  void onCreated() override {
    if (Instance.claim(this)) object->surviveSceneChanges();
  }
  static void describe(Type<FoodItemManager>& type) { type.field("data", &FoodItemManager::data); }
};

}  // namespace nibbets
