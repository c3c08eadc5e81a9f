#pragma once

#include "game/creatures/growing/AnimalManagerData.h"

namespace nibbets {

// Names a creature in the description of something else, such as the egg that holds it.
struct AnimalItem {
  std::string name;
  std::shared_ptr<engine::Sprite> sprite;  // if content sets none, the creature's own picture

  std::shared_ptr<engine::Sprite> Sprite() {
    if (!sprite && AnimalManagerData::Instance) sprite = AnimalManagerData::Instance->GetValue(name).animalSprite;
    return sprite;
  }
  static void describe(Type<AnimalItem>& type) { type.field("name", &AnimalItem::name).field("sprite", &AnimalItem::sprite); }
};

}  // namespace nibbets
