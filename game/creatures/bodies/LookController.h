#pragma once

#include "game/creatures/bodies/BaseAnimationController.h"

namespace nibbets {

// Turns a creature's body towards a point by mixing two of four turns, each towards a side of its own.
class LookController : public BaseAnimationController, public IEndable {
 public:
  std::vector<WeightedAsset> bodyTurnRefs;  // at least four

  void Init() override;
  void RotateAt(glm::vec3 worldPos);
  void End(bool instant, Callback callback) override;

  static void describe(Type<LookController>& type) { type.field("bodyTurnRefs", &LookController::bodyTurnRefs); }

 private:
  WeightedAnimList bodyTurns, mixedTurns;
  // Numbers of the turns that were shown last. The first turn counts as shown from the start, although nothing plays yet.
  int previousAnim1 = 0, previousAnim2 = 0;
  Ref<TrackEntry> animationForBlending;
};

}  // namespace nibbets
