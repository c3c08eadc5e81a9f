/*
 * Works out where a hidden reward starts its slide and registers the settings of a hiding place.
 */
#include "game/house/purse/HiddenRewardAsset.h"

namespace nibbets {

// With `RewardPos` (2, 1, 0) and a distance of 0.9, `left` starts at (1.1, 1, 0) and the reward
// moves right.
glm::vec3 HiddenRewardAsset::SlideInStart() const {
  const float away = SlideInDistanceAway;
  switch (SelectedSlideInLocation) {
    case SlideInLocationType::top: return RewardPos + glm::vec3(0, away, 0);
    case SlideInLocationType::bottom: return RewardPos - glm::vec3(0, away, 0);
    case SlideInLocationType::left: return RewardPos - glm::vec3(away, 0, 0);
    case SlideInLocationType::right: return RewardPos + glm::vec3(away, 0, 0);
  }
  // Reached when the stored number matches no side; the slide then starts and ends at the same
  // point.
  return RewardPos;
}

void HiddenRewardAsset::describe(Type<HiddenRewardAsset>& type) {
  using H = HiddenRewardAsset;
  type.field("UseItemTagAsConstraint", &H::UseItemTagAsConstraint).field("ItemTag", &H::ItemTag);
  type.field("RewardPos", &H::RewardPos).field("RewardItem", &H::RewardItem);
  type.field("SelectedAnimation", &H::SelectedAnimation).field("SelectedSlideInLocation", &H::SelectedSlideInLocation);
  type.field("SlideInDistanceAway", &H::SlideInDistanceAway).field("SlideInAnimationTime", &H::SlideInAnimationTime);
  type.field("FadeInAnimationTime", &H::FadeInAnimationTime);
}

}  // namespace nibbets
