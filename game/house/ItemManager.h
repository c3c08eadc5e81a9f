#pragma once

#include <limits>
#include <map>

#include "game/house/ItemBox.h"
#include "game/progression/StickerParameterSO.h"

namespace nibbets {

// Knows the things of the house and the boxes in which some of them still wait.
class ItemManager : public Component {
 public:
  static inline Single<ItemManager> Instance;
  static inline StaticEvent<std::string> OnUnlockItem;  // with the tag of a thing whose box was opened

  std::vector<Ref<StickerParameterSO>> stickerList;       // all stickers of the game
  std::map<std::string, Ref<ItemBase>> activeItemDict;    // all things by their tags; a boxed one is inactive
  std::vector<Ref<ItemBox>> activeItemBoxList;

  void AddItemReference(Ref<ItemBase> item) { activeItemDict[item->itemTag] = item; }
  void AddItemBoxReference(Ref<ItemBox> itemBox, bool removeFlag);
  // x of the outermost boxes; without any, nothing lies beyond either side.
  std::pair<float, float> GetSidemostItemPositions() const {
    return {std::numeric_limits<float>::infinity(), -std::numeric_limits<float>::infinity()};
  }

  void onCreated() override { Instance.claim(this, Duplicate::NewestWins); }
  void onDestroyed() override { Instance.release(this); }
  static void describe(Type<ItemManager>& type) { type.field("stickerList", &ItemManager::stickerList).order(Hook::Created, -80); }
};

}  // namespace nibbets
