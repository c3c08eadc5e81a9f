#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "framework/Prelude.h"
#include "game/minigames/constructor/BlockType.h"

namespace nibbets::ConstructorMinigame {

// The outline of a block that is still missing. It lights up while a block of its shape rests in it.
class TargetBlock : public Component {
 public:
  BlockType blockType = BlockType::Square;
  glm::vec4 defaultColor{1}, completedColor{1};
  bool Completed = false;
  bool hasRung = false;  // the sound came for the block in it; a shaken block fills the outline anew, but does not ring again
  Ref<SpriteRenderer> renderer;

  void SetCompleted(bool completed) {
    Completed = completed;
    renderer->setColour(completed ? completedColor : defaultColor);
  }

  void onCreated() override { renderer = object->get<SpriteRenderer>(); }
  static void describe(Type<TargetBlock>& type) {
    type.field("defaultColor", &TargetBlock::defaultColor).field("completedColor", &TargetBlock::completedColor);
  }
};

}  // namespace nibbets::ConstructorMinigame
