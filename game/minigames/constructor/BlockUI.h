#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "game/minigames/constructor/BaseBlock.h"

namespace nibbets::ConstructorMinigame {

// The picture of a block that waits in the column.
class BlockUI : public BaseBlock {
 public:
  Ref<Image> renderer;

  void SetBlockData(Ref<ConstructorBlockScriptableObject> blockData) override;
  void FitBlockWithinDiameter(float diameter);  // the picture then fits in every rotation

  void SlideTo(glm::vec2 place, float seconds);
  void PutAt(glm::vec2 place);
  void TurnOn(float step, float seconds);  // to the next multiple of `step` degrees
  void FinishTurn();                       // ends a running turn at its final angle
  bool IsTurning() const { return turn.isRunning(); }

  static void describe(engine::Type<BlockUI>& type) { type.base<BaseBlock>().field("renderer", &BlockUI::renderer); }

 private:
  Tween slide, turn;
  glm::vec2 slideGoal{0};
  float turnGoal = 0;
};

}  // namespace nibbets::ConstructorMinigame
