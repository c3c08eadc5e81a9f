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
  void OpenFor(const std::vector<glm::vec2>& heldBlocks);  // if one is near; the mouth also stays open while it eats
  void DumpBlock(Ref<Block> block);
  void EatBlockAnimatorTrigger();  // called by the eating animation when the mouth chews

  void onDisabled() override;
  static void describe(Type<Dumpster>& type);

 private:
  Ref<Block> meal;  // the last block that it eats
};

}  // namespace nibbets::ConstructorMinigame
