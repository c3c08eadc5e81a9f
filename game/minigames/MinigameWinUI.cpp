/*
 * Shows the reward when the window opens and plays a random bang shortly after. `Close` first
 * tries to leave the mini-game, while `CloseWindow` only shuts the window and cancels a bang still
 * to come.
 */
#include "game/minigames/MinigameWinUI.h"

#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {
namespace {
constexpr float kBangAfter = 1.5f;
}

void MinigameWinUI::SetSkin(const std::string& skin) {
  for (auto& picture : skeletonGraphics) {
    picture->initialSkin = skin;
    // The skeleton is initialised again after `initialSkin` has changed, so that it is built with
    // the new skin.
    picture->initialise(true);
  }
}

void MinigameWinUI::Open() {
  collectedBoltsText->setText("x" + std::to_string(CollectedAmount()));
  UserInterfaceBase::Open();
  bang = after(kBangAfter, [this] { SoundManager::PlayRandom(startParticleSounds); });
}

// The window stays open when `GoHome` fails, since only its buttons lead on from here.
void MinigameWinUI::Close() {
  if (GoHome()) CloseWindow();
}

void MinigameWinUI::CloseWindow() {
  UserInterfaceBase::Close();
  // Closing within 1.5 seconds of opening would otherwise let the bang sound afterwards.
  bang.stop();
}

void MinigameWinUI::describe(Type<MinigameWinUI>& type) {
  using Self = MinigameWinUI;
  type.base<UserInterfaceBase>().field("collectedBoltsText", &Self::collectedBoltsText).field("startParticleSounds", &Self::startParticleSounds);
  type.field("skeletonGraphics", &Self::skeletonGraphics).method("OnPressReturnToHome", &Self::OnPressReturnToHome);
}

}  // namespace nibbets
