#pragma once

#include "engine/skeleton/SkeletonData.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets {

// One of several movements among which a creature chooses, as content lists them. A higher weight is chosen more often.
struct WeightedAsset {
  WeightedAsset() = default;
  explicit WeightedAsset(engine::AnimationReference asset, int weight = 1) : asset(std::move(asset)), weight(weight) {}

  engine::AnimationReference asset;
  int weight = 1;

  static void describe(Type<WeightedAsset>& type) { type.field("asset", &WeightedAsset::asset).field("weight", &WeightedAsset::weight); }
};

// A `WeightedAsset` with the sounds that go with the movement.
struct WeightedAssetSound : WeightedAsset {
  WeightedAssetSound() = default;
  WeightedAssetSound(engine::AnimationReference asset, int weight, std::vector<SoundItem> sounds)
      : WeightedAsset(std::move(asset), weight), sounds(std::move(sounds)) {}

  std::vector<SoundItem> sounds;

  static void describe(Type<WeightedAssetSound>& type) { type.base<WeightedAsset>().field("sounds", &WeightedAssetSound::sounds); }
};

}  // namespace nibbets
