#pragma once

#include "engine/data/Resources.h"
#include "engine/draw/Sprite.h"
#include "game/creatures/behaviour/AnimalNeeds.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// What the game knows of one creature before anybody has met it.
struct AnimalData {
  enum AnimalType { Animal = 0, Bird = 1 };

  AnimalType type = Animal;
  // Pictures of the creature for windows.
  std::shared_ptr<Sprite> animalSprite;
  std::shared_ptr<Sprite> animalBabySprite;
  std::shared_ptr<Sprite> eggSprite;
  // Price of the creature's egg.
  CurrencyItem currency;
  int amount = 0;
  std::vector<AnimalParamKVP> animalParams;

  static void describe(Type<AnimalData>& type) {
    using D = AnimalData;
    type.field("type", &D::type).field("animalSprite", &D::animalSprite).field("animalBabySprite", &D::animalBabySprite);
    type.field("eggSprite", &D::eggSprite).field("currency", &D::currency).field("amount", &D::amount).field("animalParams", &D::animalParams);
  }
};

}  // namespace nibbets
