/*
 * Finds out whether a finger on a listed sticker means a tap, a pull or a scroll. A press resets
 * `dragState`, the drag events settle it once, and the choice then holds until the finger is
 * lifted or lost. A scroll is passed on to `scrollRect` step by step, while a tap or a pull goes
 * to `GameController` with this sticker's index.
 */
#include "game/creative/hats/StickerUI.h"

#include "engine/input/Screen.h"
#include "game/creative/hats/GameController.h"

namespace nibbets::HatDecoration {

void StickerUI::onStarted() { scrollRect = HatUI::Instance->stickerScrollRect; }

void StickerUI::Lock(bool lock) {
  isLocked = lock;
  lockGO->setActive(lock);
}

void StickerUI::OnClickSticker(glm::vec3 screenPosition) const { GameController::Instance->OnClickSticker(index, screenPosition); }

void StickerUI::onPointerDown(const PointerEvent& event) {
  dragState = DragStates::NONE;
  startPosition = event.position;
}

void StickerUI::onDrag(const PointerEvent& event) {
  if (dragState == DragStates::NONE) Decide(event);
  // Not an `else`: the event that decides for scrolling also moves the list at once.
  if (dragState == DragStates::DRAGGING_SCROLL) scrollRect->onDrag(event);
}

void StickerUI::Decide(const PointerEvent& event) {
  const auto moved = glm::abs(event.position - startPosition) * Screen::fingerWay(1);
  // With the default thresholds, a way of (20, 25) pulls the sticker out and (40, 10) scrolls.
  // (65, 30) is still undecided, and (75, 30) scrolls. Where both would fit, as at (40, 20),
  // pulling wins.
  if (moved.x <= dragItemThreshold.x && moved.y >= dragItemThreshold.y) {
    dragState = DragStates::DRAGGING_ITEM;
    OnClickSticker({event.position, 0});
  } else if ((moved.x >= dragScrollThreshold.x && moved.y <= dragScrollThreshold.y) || moved.x >= dragScrollThreshold.z) {
    dragState = DragStates::DRAGGING_SCROLL;
    scrollRect->onBeginDrag(event);
  }
}

// A tap on a sticker puts it in the middle of the screen, where the hat is.
void StickerUI::onPointerUp(const PointerEvent& event) {
  const auto state = std::exchange(dragState, DragStates::NONE);
  if (state == DragStates::DRAGGING_SCROLL) scrollRect->onEndDrag(event);
  if (state == DragStates::NONE && !event.isCanceled) OnClickSticker({glm::floor(Screen::size() / 2.0f), -6});
}

void StickerUI::onPressLost() {
  const auto state = std::exchange(dragState, DragStates::NONE);
  if (state == DragStates::DRAGGING_SCROLL) scrollRect->onPressLost();
}

void StickerUI::describe(Type<StickerUI>& type) {
  using Self = StickerUI;
  type.field("lockGO", &Self::lockGO).field("dragItemThreshold", &Self::dragItemThreshold).field("dragScrollThreshold", &Self::dragScrollThreshold);
}

}  // namespace nibbets::HatDecoration
