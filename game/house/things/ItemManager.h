#pragma once

#include <limits>
#include <map>

#include "game/house/places/ItemKeeper.h"
#include "game/house/things/ItemBox.h"
#include "game/progression/albums/StickerParameterSO.h"

namespace nibbets {

class EggBox;
class HatchableBox;
class StickerBox;

// Knows the things of the house and all boxes that stand in it, and decides which of them the player may open now.
class ItemManager : public Component, public ItemKeeper {
 public:
  static constexpr const char* STICKERBOX_SAVEDATA_KEY = "ActiveStickerBoxData";
  static constexpr float MAX_ACTIVE_BOX_DIST_FROM_EDGE = 0.5f;
  static inline Single<ItemManager> Instance;
  static inline StaticEvent<std::string> OnUnlockItem;  // the tag of the thing that has come out of its box

  Ref<SceneObject> stickerBoxTemplate;
  std::vector<Ref<StickerParameterSO>> stickerList;
  bool isOpeningItem = false;

  std::map<std::string, Ref<ItemBase>> activeItemDict;  // by tag; things that wait in a box are included, but inactive
  std::vector<Ref<ItemBox>> activeItemBoxList;
  std::vector<Ref<EggBox>> activeEggBoxList;
  std::vector<Ref<StickerBox>> activeStickerBoxList;
  std::vector<Ref<HatchableBox>> activeHatchableBoxList;  // all boxes with things or eggs, the nearest to the nursery first

  void TakeIn(Ref<ItemBase> item) override;
  void AddItemReference(Ref<ItemBase> item);
  Ref<ItemBase> GetItem(const std::string& itemTag) const;
  Ref<ItemBox> GetItemBox(const std::string& itemKey) const;
  void AddItemBoxReference(Ref<ItemBox> itemBox, bool removeFlag);
  void AddEggBoxReference(Ref<EggBox> eggBox, bool removeFlag);
  Ref<EggBox> GetEggBox(const std::string& animalKey) const;
  void AddStickerBoxReference(Ref<StickerBox> stickerBox, bool removeFlag);
  const std::vector<Ref<StickerParameterSO>>& GetStickerList() const { return stickerList; }
  Ref<StickerParameterSO> GetStickerParameter(UnlockRequirement unlockRequirement, const std::string& key) const;
  Ref<StickerBox> SpawnStickerBox(glm::vec3 pos, UnlockRequirement unlockReq, const std::string& key);
  Ref<StickerBox> SpawnStickerBox(Ref<StickerParameterSO> stickerParams, glm::vec3 pos);

  void RefreshActiveBoxes();
  void TryShowItemClickHint(bool hideHint);
  // The lowest and highest x of the boxes. Without boxes, the values are such that no edge of the house has a box beyond it.
  std::pair<float, float> GetSidemostItemPositions() const { return {leftmostItemX, rightmostItemX}; }

  void onCreated() override;
  void onStarted() override;
  static void describe(Type<ItemManager>& type);

 private:
  void SelectOnly(const char* itemTag, bool selected, bool open);
  void SelectWithinReach(bool open);
  void SaveStickerBoxes() const;
  void SpawnSavedStickerBoxes();

  float leftmostItemX = std::numeric_limits<float>::max();
  float rightmostItemX = std::numeric_limits<float>::lowest();
};

}  // namespace nibbets
