/*
 * Chains the steps of the prize window through callbacks: opening pauses the game, the finished
 * opening starts the spin, the stopped wheel hands over the prize, and the counted prize closes
 * the window. The game resumes only when the closing has finished.
 */
#include "game/minigames/PrizeWheelUI.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

void PrizeWheelUI::onCreated() {
  UserInterfaceBase::onCreated();
  onFinishOpening = [this] { Spin(); };
  onFinishClosing = [this] { PauseGame(false); };
}

void PrizeWheelUI::Open() {
  // A repeated call must not pause the game or play the sound again.
  if (isOpen() || isMoving()) return;
  PauseGame(true);
  SoundManager::Play(&popUpShowSound);
  UserInterfaceBase::Open();
}

void PrizeWheelUI::Close() {
  SoundManager::Play(&popUpHideSound);
  UserInterfaceBase::Close();
}

void PrizeWheelUI::Spin() {
  wheel->StartSpin([this](std::size_t part) {
    SoundManager::Play(&itemPickedSound);
    GivePrize(part, wheel->Part(part)->indicatorTransform->transform->position(), [this] { Close(); });
  });
}

void PrizeWheelUI::describe(Type<PrizeWheelUI>& type) {
  using Self = PrizeWheelUI;
  type.base<UserInterfaceBase>().field("wheel", &Self::wheel).field("popUpShowSound", &Self::popUpShowSound);
  type.field("popUpHideSound", &Self::popUpHideSound)
      .field("itemPickedSound", &Self::itemPickedSound)
      .method("StartDebugAnim", &Self::StartDebugAnim);
}

}  // namespace nibbets
