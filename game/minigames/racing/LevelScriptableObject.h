#pragma once

#include "engine/data/Curve.h"
#include "engine/scene/DataAsset.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/racing/PlatformPrefab.h"

namespace nibbets::PetsRacing {

// One course over the water: its length, its rafts and rewards, and the background.
class LevelScriptableObject : public DataAsset {
 public:
  float levelLength = 400;
  float enemyDecisionTime = 1;    // seconds between the decisions of the other creatures
  glm::vec2 platformSpeed{2, 1};  // x: usual speed of rafts; y: what the highest difficulty adds to it
  std::vector<PlatformPrefab> platformPrefabs;
  std::vector<Ref<SceneObject>> rewardPrefabs;  // the first one is the star
  std::vector<Ref<SceneObject>> BackgroundObjectPrefabs;
  Ref<SceneObject> startPrefab, finishPrefab, sidePlatformPrefab;
  SoundItem BackgroundSoundEffects;
  bool automaticDifficulty = true;  // the difficulty then grows evenly up to the finish
  Curve LevelLengthDifficulty;      // difficulty from 0 to 100, by distance from the start

  void onValidate() override {
    if (automaticDifficulty) LevelLengthDifficulty = Curve({{0, 0, 0, 1}, {levelLength, 100, 0, 1}});
  }
  static void describe(Type<LevelScriptableObject>& type) {
    using Self = LevelScriptableObject;
    type.field("levelLength", &Self::levelLength).field("enemyDecisionTime", &Self::enemyDecisionTime).field("platformSpeed", &Self::platformSpeed);
    type.field("platformPrefabs", &Self::platformPrefabs).field("rewardPrefabs", &Self::rewardPrefabs);
    type.field("BackgroundObjectPrefabs", &Self::BackgroundObjectPrefabs).field("startPrefab", &Self::startPrefab);
    type.field("finishPrefab", &Self::finishPrefab).field("sidePlatformPrefab", &Self::sidePlatformPrefab);
    type.field("BackgroundSoundEffects", &Self::BackgroundSoundEffects).field("automaticDifficulty", &Self::automaticDifficulty);
    type.field("LevelLengthDifficulty", &Self::LevelLengthDifficulty);
  }
};

}  // namespace nibbets::PetsRacing
