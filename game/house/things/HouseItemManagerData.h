#pragma once

#include "game/backbone/Registry.h"

namespace nibbets {

enum class BoxType { square = 0, tall = 1, wide = 2 };

// Describes the box in which a locked thing of the house waits.
struct ItemBoxData {
  BoxType boxType = BoxType::square;
  glm::vec3 scaleOverride{0};     // 0: normal size
  glm::vec3 positionModifier{0};  // from the thing to its box
  static void describe(Type<ItemBoxData>& type);
};

struct HouseItemData {
  bool putInBox = false;
  ItemBoxData boxData;
  bool TryGetBoxData(ItemBoxData& data) const {
    data = putInBox ? boxData : ItemBoxData();
    return putInBox;
  }
  static void describe(Type<HouseItemData>& type) { type.field("putInBox", &HouseItemData::putInBox).field("boxData", &HouseItemData::boxData); }
};

// The table of the things that start in a box.
class HouseItemManagerData : public Registry<HouseItemManagerData, HouseItemData> {
 public:
  static constexpr const char* TooMany = "Can't have multiple of the same manager!";

  std::vector<Row> houseItemData;

  std::vector<Row>& Rows() { return houseItemData; }
  static bool ItemExists(const std::string& key, HouseItemData& data) {
    const auto* row = Find(key);
    data = row ? row->Value : HouseItemData();
    return row;
  }

  static void describe(Type<HouseItemManagerData>& type) { type.field("houseItemData", &HouseItemManagerData::houseItemData); }
};

// Keeps the table of boxed things loaded in all scenes.
class HouseItemManager : public Component {
 public:
  static inline Single<HouseItemManager> Instance;
  Ref<HouseItemManagerData> data;
  Ref<HouseItemManagerData> Data() const { return data; }
  void onCreated() override {
    if (Instance.claim(this)) object->surviveSceneChanges();
  }
  static void describe(Type<HouseItemManager>& type) { type.field("data", &HouseItemManager::data); }
};

}  // namespace nibbets
