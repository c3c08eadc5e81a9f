#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"

namespace nibbets::ConstructorMinigame {

class Block;

// The hungry bin at the edge of the site. It opens its mouth when a dragged block comes near, and eats blocks that are
// dropped there.
class Dumpster : public Component {
 public:
  float blockDistanceToAppear = 2;  // units
  Ref<Transform> dumpsterChild;     // the mouth
  Ref<ParticleSystem> particles;
  Ref<Animator> animator;
  SoundItem dumpsterSFX;

  bool CheckWithinDistance(glm::vec2 point) const;
  bool TryShowDumpster(glm::vec2 point);
  void DumpBlock(Ref<Block> block);
  void Close();
  void EatBlockAnimatorTrigger();  // called by the eating animation when the mouth chews

  void onDisabled() override { Close(); }
  static void describe(Type<Dumpster>& type);
};

}  // namespace nibbets::ConstructorMinigame
