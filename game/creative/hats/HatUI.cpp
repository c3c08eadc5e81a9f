/*
 * Switches between the choice of hats and the decorating, and turns the send and home buttons into
 * calls to `GameController`. That class calls back here to change the screen, so both instances
 * must exist before either screen is started.
 */
#include "game/creative/hats/HatUI.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/hats/GameController.h"

namespace nibbets::HatDecoration {

void HatUI::onCreated() {
  UserInterfaceBase::onCreated();
  Instance.claim(this, Duplicate::NewestWins);
}

void HatUI::HatSelectionStart() {
  // Comes first, so that the next hat starts without the stickers of the last one.
  GameController::Instance->Clear();
  hatScrollView->setActive(true);
  gameUI->setActive(false);
  GameController::Instance->DisplayHetSetActive(false);
}

void HatUI::GameplayStart() {
  hatScrollView->setActive(false);
  gameUI->setActive(true);
  GameController::Instance->DisplayHetSetActive(true);
}

void HatUI::Send() {
  auto& game = *GameController::Instance;
  if (!game.MayLeave() || !game.CanSend()) return;
  SoundManager::Play(&ButtonClick);
  // The controls vanish before `Done`, so nothing is left to press during the rendering.
  for (auto& part : {homeButton, hatScrollView, gameUI}) part->setActive(false);
  game.Done();
}

void HatUI::ExitMinigame() {
  auto& game = *GameController::Instance;
  // `CanSend` is not asked here: no picture is made, so a held sticker does not matter.
  if (!game.MayLeave()) return;
  SoundManager::Play(&ButtonClick);
  game.Leave();
}

void HatUI::DisableScroll() {
  stickerScrollRect->stopMotion();
  stickerScrollRect->setEnabled(false);
}

void HatUI::describe(Type<HatUI>& type) {
  using Self = HatUI;
  type.base<UserInterfaceBase>().field("hatScrollView", &Self::hatScrollView).field("hatSelectionContent", &Self::hatSelectionContent);
  type.field("gameUI", &Self::gameUI).field("homeButton", &Self::homeButton).field("stickerScrollRect", &Self::stickerScrollRect);
  type.field("ButtonClick", &Self::ButtonClick).method("Send", &Self::Send).method("ExitMinigame", &Self::ExitMinigame);
}

}  // namespace nibbets::HatDecoration
