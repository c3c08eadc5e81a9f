#pragma once

#include "game/house/rooms/UnlockableItemManager.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Takes away a thing that an earlier story has left in the house.
class DespawnUnlockableItemStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Item = valueInput<Ref<SceneObject>>("Item");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    UnlockableItemManager::Instance->DespawnItem(Item(flow));
    return OnComplete;
  }
  ValueInput<Ref<SceneObject>> Item;
};

}  // namespace nibbets
