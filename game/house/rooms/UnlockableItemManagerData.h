#pragma once

#include "game/backbone/Registry.h"
#include "game/house/rooms/UnlockableItemAsset.h"

namespace nibbets {

// The table of all things that stories add to the house.
class UnlockableItemManagerData : public Registry<UnlockableItemManagerData, Ref<UnlockableItemAsset>> {
 public:
  static constexpr const char* TooMany = "Can't have multiple unlockable item managers!";
  std::vector<Row> itemDict;
  std::vector<Row>& Rows() { return itemDict; }

  bool ItemExists(const std::string& name) const { return Find(name); }
  Ref<UnlockableItemAsset> GetUnlockableItem(const std::string& name) const {
    const auto* row = Find(name);
    return row ? row->Value : Ref<UnlockableItemAsset>();
  }

  static void describe(Type<UnlockableItemManagerData>& type) { type.field("itemDict", &UnlockableItemManagerData::itemDict); }
};

// Refers to a thing of the table by its name, for use in the steps of a story.
struct UnlockableItemReference {
  std::string name;

  Ref<UnlockableItemAsset> Item() {
    if (!item && UnlockableItemManagerData::Instance) item = UnlockableItemManagerData::Instance->GetUnlockableItem(name);
    return item;
  }
  static void describe(Type<UnlockableItemReference>& type) { type.field("name", &UnlockableItemReference::name); }

 private:
  Ref<UnlockableItemAsset> item;
};

}  // namespace nibbets
