#pragma once

#include "engine/scene/DataAsset.h"
#include "game/story/StoryTimePrice.h"
#include "game/story/StoryTimeRequirement.h"

namespace nibbets {

// One story: when it can be opened, what it costs, and which rewards it leaves.
class StoryTimeScriptableObject : public DataAsset {
 public:
  std::string flowGraphName;  // the template that plays it
  glm::vec3 hintPos{0};       // where the story's hint stands in the house
  glm::vec3 rewardPos{0};     // the rewards drop around this place; if not set, around the hint
  std::vector<StoryTimeRequirement> requirements;
  std::vector<StoryTimePriceRequirement> price;
  std::vector<StoryTimePrice> reward;
  bool isLive = false;  // false: the story is not part of the game yet

  void onValidate() override {
    if (rewardPos == glm::vec3(0)) rewardPos = hintPos;
  }
  static void describe(Type<StoryTimeScriptableObject>& type);
};

}  // namespace nibbets
