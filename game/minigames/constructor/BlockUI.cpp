/*
 * Sizes, slides and turns a waiting block's picture, and stores the goal of each motion so that it
 * can be compared or reached at once.
 */
#include "game/minigames/constructor/BlockUI.h"

#include "engine/motion/TweenMaker.h"
#include "engine/text/NumberText.h"

namespace nibbets::ConstructorMinigame {

void BlockUI::SetBlockData(Ref<ConstructorBlockScriptableObject> blockData) {
  BaseBlock::SetBlockData(blockData);
  renderer->setSprite(blockData->blockSprite);
  renderer->setNativeSize();
}

void BlockUI::FitBlockWithinDiameter(float diameter) {
  auto& rect = renderer->rect();
  const float aspect = rect.width() / rect.height();
  // The diagonal becomes the diameter: 160 with an aspect of 4/3 gives a height of 96 and a width
  // of 128.
  const float height = diameter / std::sqrt(aspect * aspect + 1);
  rect.setSize({aspect * height, height});
}

void BlockUI::PutAt(glm::vec2 place) {
  slide.cancel();
  slideGoal = place;
  renderer->rect().setAnchoredPosition(place);
}

void BlockUI::SlideTo(glm::vec2 place, float seconds) {
  // `MakeRoomFor` asks for the same place again and again; without this check the slide would
  // start anew each time.
  if (place == slideGoal) return;  // the picture is there already, or slides there
  slideGoal = place;
  slide.cancel();
  slide = tween(object).moveAnchoredTo(place, seconds);
}

void BlockUI::TurnOn(float step, float seconds) {
  // Rounded first, since 89.9999 would otherwise give 90 as the next multiple of 45 instead of
  // 135.
  const auto angle = static_cast<float>(NumberText::roundToEven(transform->localEuler().z));
  turnGoal = (std::floor(angle / step) + 1) * step;
  turn = tween(object).rollBy(turnGoal - transform->localEuler().z, seconds).onStep([this] { RefreshSavedRotation(); });
}

void BlockUI::FinishTurn() {
  if (!turn.isRunning()) return;
  turn.cancel();
  transform->setLocalEuler({0, 0, turnGoal});
  RefreshSavedRotation();
}

}  // namespace nibbets::ConstructorMinigame
