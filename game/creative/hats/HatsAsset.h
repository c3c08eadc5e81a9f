#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// A shape of hat that can be decorated.
struct HatInfo {
  std::shared_ptr<Sprite> sprite;
  CurrencyItem priceCurrency;  // all are free so far
  int priceAmount = 0;
  bool adLocked = false;
  glm::vec3 offset{0};  // of its middle, where it sits on a head

  static void describe(Type<HatInfo>& type) {
    type.field("sprite", &HatInfo::sprite).field("priceCurrency", &HatInfo::priceCurrency).field("priceAmount", &HatInfo::priceAmount);
    type.field("adLocked", &HatInfo::adLocked).field("offset", &HatInfo::offset);
  }
};

// All shapes. The player's hats remember theirs by its place in this list, so new ones come last.
class HatsAsset : public DataAsset {
 public:
  std::vector<HatInfo> hats;
  static void describe(Type<HatsAsset>& type) { type.field("hats", &HatsAsset::hats); }
};

}  // namespace nibbets
