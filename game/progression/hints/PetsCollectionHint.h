#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "game/backbone/touches/Tappable.h"
#include "game/progression/hints/PressableHint.h"

namespace nibbets {

// A sign beside the nursery bed that opens the collection of creatures. It hops when there is an egg that the player can
// pay for.
class PetsCollectionHint : public PressableHint, public Tappable {
 public:
  Ref<SceneObject> child;  // holds the pictures of the sign
  Ref<SpriteRenderer> eggSpriteRenderer;
  glm::vec3 animationSize{0.9f, 1.1f, 1};

  using PressableHint::Init;
  void Init(Interaction interaction);
  void Pulsate(bool on);
  void SetEggSprite(const std::string& animalKey);  // an unknown key removes the picture
  void StopActiveTween(bool resetPos);

  void Show() override;
  void Hide() override;
  void OnHintPress() override;

  Transform* GetTransform() override { return transform; }

  static void describe(Type<PetsCollectionHint>& type);

 protected:
  void OnTap() override { OnHintPress(); }

 private:
  glm::vec3 startPosition{0};
  Tween pulseScaleTween, pulseMoveTween;
  bool isPulsating = false;
};

}  // namespace nibbets
