/*
 * Places a bubble next to a point of the picture and scales it open and shut. The window itself
 * sits on the point, in canvas units, and the background is shifted from there. Growing and
 * shrinking share one tween, so either can interrupt the other, and closing ends in a callback
 * from which another window can open.
 */
#include "game/house/windows/GenericPurchasePopUp.h"

#include "engine/motion/TweenMaker.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchInput.h"
#include "game/backbone/windows/UIManager.h"
#include "game/minigames/MathExtensions.h"

namespace nibbets {

void GenericPurchasePopUp::UpdatePosition(glm::vec3 viewportPos, glm::vec2 overlapSize, bool overrideDistances) {
  constexpr float kMargin = 12;
  const auto canvas = canvasRect->size();
  const auto target = glm::vec2(viewportPos) * canvas;
  rectTransform->transform->setLocalPosition({target - canvas / 2.0f, 0});

  const float side = backgroundSide->width(), point = arrow->width();
  const auto bubble = background->size() * glm::vec2(background->transform->localScale());
  // On a canvas 1000 wide, a side of 20 and an arrow of 40 give 0.1 on the left and 0.08 on the
  // right. With `overrideDistances` the stored values stay in use.
  if (!overrideDistances) {
    distLeft = (3 * side + point) / canvas.x;
    distRight = (3 * side + 0.5f * point) / canvas.x;
  }

  // The bubble slides inwards as the place nears an edge: 400 wide with an arrow of 40, its middle
  // lies 180 right of the place at the left limit, and 180 left of it at the right limit.
  const float along = MathExtensions::Remap(viewportPos.x, distLeft, 1 - distRight, 0, 1);
  const float room = 0.5f * bubble.x - 0.5f * point;
  glm::vec2 place(glm::mix(room, -room, glm::clamp(along, 0.0f, 1.0f)), 0);
  float turn = 0;
  // The edge cases come first, so near an edge the height of the place does not choose the side.
  if (viewportPos.x > 1 - distRight) {
    turn = 90;
    place.x = overlapSize.y - 0.5f * bubble.x - side - 0.5f * point;
  } else if (viewportPos.x < distLeft) {
    turn = -90;
    place.x = 0.5f * bubble.x + side + 0.5f * point - overlapSize.y;
  } else if (viewportPos.y > 0.5f) {
    turn = 180;
    place.y = overlapSize.x - 0.5f * bubble.y - arrow->height();
  } else {
    place.y = 0.5f * bubble.y + arrow->height() - overlapSize.x;
  }
  // In a low window the bubble may fit neither above nor below the place, and is then moved back into the picture.
  const float lowest = 0.5f * bubble.y + kMargin - target.y;
  const float highest = canvas.y - 0.5f * bubble.y - kMargin - target.y;
  // Skipped if bubble and margins are taller than the canvas, since a clamp needs its lower bound
  // below the upper one.
  if (lowest < highest) place.y = glm::clamp(place.y, lowest, highest);
  arrow->transform->setLocalEuler({0, 0, turn});
  background->setAnchoredPosition(place);
}

void GenericPurchasePopUp::Grow() {
  SoundManager::Play(&openCloseSound);
  setMoving(true);
  isClosingInMotion = false;
  UIManager::Instance->SetActiveDrawingWindow(this, false);
  EnableEventSystem(false);  // the second of two quick taps must not press a button that has just come to lie under the finger
  scaleTween.cancel();
  scaleTween = tween(rectTransform).scaleTo({1, 1, 1}, tweenSpeed).ease(Ease::OutExpo).onComplete([this] { FinishOpening(); });
}

void GenericPurchasePopUp::Shrink(std::function<void()> onClosed) {
  // Has to be read before setMoving(true). A bubble caught while growing is moving but not open,
  // which IsClosable would accept again without this flag.
  isClosingInMotion = isMoving();
  EnableEventSystem(true);
  setMoving(true);
  UIManager::Instance->RemoveActiveDrawingWindowWithoutClose(this);
  scaleTween.cancel();
  SoundManager::Play(&openCloseSound);
  scaleTween = tween(rectTransform).scaleTo({0, 0, 1}, tweenSpeed / 2).ease(Ease::OutCirc).onComplete([this, onClosed = std::move(onClosed)] {
    setOpen(false);
    setMoving(false);
    object->setActive(false);
    if (onClosed) onClosed();
  });
}

void GenericPurchasePopUp::ShrinkAndOpen(std::function<void()> open) {
  const auto active = UIManager::Instance->GetActiveWindow();
  // Asked before Shrink takes the bubble off the manager. If the bubble itself was active, `open`
  // runs only when no window is active afterwards.
  const auto below = active == Ref<UserInterfaceBase>(this) ? Ref<UserInterfaceBase>() : active;
  Shrink([below, open = std::move(open)] {
    const auto now = UIManager::Instance->GetActiveWindow();
    if (!now || now == below) open();
  });
}

// A finger that was already resting on the house counts as a new touch, too, since all touches are cleared when a bubble opens.
bool GenericPurchasePopUp::IsTapBeside(const TouchInput& touch) {
  return touch.touch.phase == TouchPhase::Began && touch.type != TouchInput::TOUCH_TYPE::UI;
}

void GenericPurchasePopUp::describe(Type<GenericPurchasePopUp>& type) {
  using Self = GenericPurchasePopUp;
  type.base<UserInterfaceBase>().field("canvasRect", &Self::canvasRect).field("itemsHolder", &Self::itemsHolder);
  type.field("background", &Self::background).field("backgroundSide", &Self::backgroundSide).field("arrow", &Self::arrow);
  type.field("openCloseSound", &Self::openCloseSound);
}

}  // namespace nibbets
