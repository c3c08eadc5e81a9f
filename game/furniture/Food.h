#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/furniture/FoodSlot.h"
#include "game/house/ICollectable.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// Something to eat that lies on the floor of the house.
class Food : public ItemBase, public ICollectable {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  FoodSlot foodSlot;

  void Init(CollectibleRecord record);  // one that was saved
  CollectibleRecord GetData() override { return data; }

 private:
  CollectibleRecord data;
};

}  // namespace nibbets
