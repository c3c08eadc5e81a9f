#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "game/minigames/constructor/BaseBlock.h"

namespace nibbets::ConstructorMinigame {

// A block that waits in the column: only its picture.
class BlockUI : public BaseBlock {
 public:
  Ref<Image> renderer;

  void SetBlockData(Ref<ConstructorBlockScriptableObject> blockData) override;
  void FitBlockWithinDiameter(float diameter);  // however it is turned

  void SlideTo(glm::vec2 place, float seconds);
  void PutAt(glm::vec2 place);
  void TurnOn(float step, float seconds);  // to the next multiple of it
  void FinishTurn();                       // at once
  bool IsTurning() const { return turn.isRunning(); }

  static void describe(engine::Type<BlockUI>& type) { type.base<BaseBlock>().field("renderer", &BlockUI::renderer); }

 private:
  Tween slide, turn;
  glm::vec2 goal{0};  // of the slide
  float turnGoal = 0;
};

}  // namespace nibbets::ConstructorMinigame
