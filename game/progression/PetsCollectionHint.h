#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/backbone/IClickable.h"
#include "game/backbone/TapOrScroll.h"
#include "game/progression/PressableHint.h"

namespace nibbets {

// A sign beside the nursery bed that opens the collection of creatures. It hops when there is an egg that the player can
// pay for.
class PetsCollectionHint : public PressableHint, public IClickable {
 public:
  Ref<SceneObject> child;  // what can be seen of it
  Ref<SpriteRenderer> eggSpriteRenderer;
  glm::vec3 animationSize{0.9f, 1.1f, 1};
  float maxDrag = 50;

  using PressableHint::Init;
  void Init(Interaction interaction);
  void Pulsate(bool on);
  void SetEggSprite(const std::string& animalKey);  // that of no creature: none
  void StopActiveTween(bool resetPos);

  void Show() override;
  void Hide() override;
  void OnHintPress() override;

  void OnClickStart(glm::vec3 touchPos) override { finger.Begin(touchPos); }
  void OnClickContinue(glm::vec3 touchPos) override { finger.Continue(touchPos, maxDrag); }
  void OnClickEnd(glm::vec3) override;
  void OnClickCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  static void describe(Type<PetsCollectionHint>& type);

 private:
  glm::vec3 startPosition{0};
  Tween pulseScaleTween, pulseMoveTween;
  bool isPulsating = false;
  TapOrScroll finger;
};

}  // namespace nibbets
