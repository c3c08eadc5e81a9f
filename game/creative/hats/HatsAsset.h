#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// A shape of hat that can be decorated.
struct HatInfo {
  std::shared_ptr<Sprite> sprite;
  CurrencyItem priceCurrency;  // not used so far: all hats are free
  int priceAmount = 0;
  bool adLocked = false;
  glm::vec3 offset{0};  // from the head to the middle of the hat

  static void describe(Type<HatInfo>& type) {
    type.field("sprite", &HatInfo::sprite).field("priceCurrency", &HatInfo::priceCurrency).field("priceAmount", &HatInfo::priceAmount);
    type.field("adLocked", &HatInfo::adLocked).field("offset", &HatInfo::offset);
  }
};

// All shapes of hats. Saved hats refer to them by their place in this list, so new shapes must come last.
class HatsAsset : public DataAsset {
 public:
  std::vector<HatInfo> hats;
  static void describe(Type<HatsAsset>& type) { type.field("hats", &HatsAsset::hats); }
};

}  // namespace nibbets
