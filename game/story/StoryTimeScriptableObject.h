#pragma once

#include "engine/scene/DataAsset.h"
#include "game/story/StoryTimePrice.h"
#include "game/story/StoryTimeRequirement.h"

namespace nibbets {

// One story: when it can be opened, what it costs, and what remains of it.
class StoryTimeScriptableObject : public DataAsset {
 public:
  std::string flowGraphName;  // the template that plays it
  glm::vec3 hintPos{0};       // where the house invites to it
  glm::vec3 rewardPos{0};     // around which its rewards drop; without one where the hint is
  std::vector<StoryTimeRequirement> requirements;
  std::vector<StoryTimePriceRequirement> price;
  std::vector<StoryTimePrice> reward;
  bool isLive = false;  // part of the game

  void onValidate() override {
    if (rewardPos == glm::vec3(0)) rewardPos = hintPos;
  }
  static void describe(Type<StoryTimeScriptableObject>& type);
};

}  // namespace nibbets
