#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "game/minigames/constructor/LevelData.h"
#include "services/ads_analytics/AdServices.h"

namespace nibbets::ConstructorMinigame {

// A place on the street. A locked building is a pale shape, one that can be built shows its plan, and a finished one stands
// there in its colours. Some places open for an advertisement.
class MapLevel : public Component, public PointerDownHandler, public PointerUpHandler, public ClickHandler, public AttentionHandler {
 public:
  int levelIndex = 0;  // identifies the level in the saved game
  bool AdLocked = false;
  glm::vec4 levelLockedColor{0.5f, 0.5f, 0.5f, 1};
  Ref<LevelData> levelData;
  Ref<Image> buttonImage;
  Ref<SceneObject> plan;  // behind the shape; visible while the building can be built
  std::vector<Ref<Image>> completedImages;
  Ref<Image> adLockImage;

  // False where the game shows no advertisements; the place then opens like any other.
  bool OpensForAd() const { return AdLocked && AdServices::RewardedAdsEnabled(); }
  LevelState GetState() const { return levelData->levelState; }
  void SetState(LevelState newState);  // ignores `Locked` once a state is set: an open level is never locked again
  void SetNext(bool next);             // the building that the player should choose next hops
  void Forget();                       // locks the level, as for a new player
  void OnLevelCompleteCallback(bool success);

  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerClick(const PointerEvent& event) override;
  void onPressLost() override { onPointerUp({}); }
  void onDisabled() override;
  static void describe(Type<MapLevel>& type);

 private:
  void Begin();

  bool initialized = false;
  std::vector<Tween> idleTweens;
  Tween press, hop;
  float street = 0;  // local y of the building when it does not hop
};

}  // namespace nibbets::ConstructorMinigame
