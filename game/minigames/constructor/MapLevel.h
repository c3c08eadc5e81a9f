#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "game/minigames/constructor/LevelData.h"

namespace nibbets::ConstructorMinigame {

// A place on the street. A pale shape waits there, a plan of the building wants to be touched, and what has been built stands
// there in its colours. Some places open for an advertisement.
class MapLevel : public Component, public PointerDownHandler, public PointerUpHandler, public ClickHandler, public AttentionHandler {
 public:
  int levelIndex = 0;  // by which it is saved
  bool AdLocked = false;
  glm::vec4 levelLockedColor{0.5f, 0.5f, 0.5f, 1};
  Ref<LevelData> levelData;
  Ref<Image> buttonImage;
  Ref<SceneObject> plan;  // behind the shape, as soon as it can be built
  std::vector<Ref<Image>> completedImages;
  Ref<Image> adLockImage;

  LevelState GetState() const { return levelData->levelState; }
  void SetState(LevelState newState);  // Locked only counts as the first one: nothing is taken away again
  void SetNext(bool next);             // the first one that can be built hops
  void Forget();                       // as if nobody had ever built anything
  void OnLevelCompleteCallback(bool success);

  void onPointerDown(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPointerClick(const PointerEvent& event) override;
  void onPressLost() override { onPointerUp({}); }
  static void describe(Type<MapLevel>& type);

 private:
  void Begin();

  bool initialized = false;
  std::vector<Tween> idleTweens;
  Tween press, hop;
  float street = 0;  // on which it stands when it does not hop
};

}  // namespace nibbets::ConstructorMinigame
