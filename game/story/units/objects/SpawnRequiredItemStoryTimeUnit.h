#pragma once

#include "game/house/rooms/UnlockableItemManager.h"
#include "game/story/BaseUnit.h"

namespace nibbets {

// Finds a thing that another story leaves in the house. If the thing is not there yet, it is brought for this story only.
class SpawnRequiredItemStoryTimeUnit : public BaseUnit {
 public:
  void define() override {
    BaseUnit::define();
    Item = valueInput<UnlockableItemReference>("Item");
    Active = valueInput<bool>("Is Active", true);
    Spawned = valueOutput<Ref<SceneObject>>("Spawned Object");
  }

 private:
  const ControlOutput* Enter(Flow& flow) override {
    auto item = Item(flow);
    const auto spawned = UnlockableItemManager::Instance->SpawnItem(item.name, item.Item(), true);
    if (spawned) spawned->setActive(Active(flow));
    Spawned.set(flow, spawned);
    return OnComplete;
  }
  ValueInput<UnlockableItemReference> Item;
  ValueInput<bool> Active;
  ValueOutput<Ref<SceneObject>> Spawned;
};

}  // namespace nibbets
