#pragma once

#include "engine/scene/DataAsset.h"
#include "game/house/places/CurrencyItem.h"

namespace nibbets {

// How a hidden reward appears, and from which side it slides in.
enum class AnimationType { SlideIn = 0, FadeIn = 1 };
enum class SlideInLocationType { top = 0, bottom = 1, left = 2, right = 3 };

// A hiding place in the house where a reward may appear. The reward's `id` is the name of this asset.
class HiddenRewardAsset : public DataAsset {
 public:
  bool UseItemTagAsConstraint = false;  // rewards appear only after the thing with `ItemTag` has come out of its box
  std::string ItemTag;
  glm::vec3 RewardPos{0};
  CurrencyItem RewardItem;
  AnimationType SelectedAnimation = AnimationType::SlideIn;
  SlideInLocationType SelectedSlideInLocation = SlideInLocationType::top;
  float SlideInDistanceAway = 0.9f;
  float SlideInAnimationTime = 3;
  float FadeInAnimationTime = 3;

  glm::vec3 SlideInStart() const;

  static void describe(Type<HiddenRewardAsset>& type);
};

}  // namespace nibbets
