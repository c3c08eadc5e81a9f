#pragma once

#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/SpinningWheel.h"

namespace nibbets {

// The window with the prize wheel. It opens over the paused game, and the wheel spins by itself; the prize flies to its button,
// and the game goes on. Derived classes define how the game is paused and what the prizes are.
class PrizeWheelUI : public UserInterfaceBase {
 public:
  Ref<SpinningWheel> wheel;
  SoundItem popUpShowSound, popUpHideSound, itemPickedSound;

  void Open() override;
  void Close() override;
  void StartDebugAnim() { Open(); }

  void onCreated() override;
  static void describe(Type<PrizeWheelUI>& type);

 protected:
  virtual void PauseGame(bool pause) = 0;
  // Must call `onCounted` once the player has the prize; the window then closes.
  virtual void GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) = 0;

 private:
  void Spin();
};

}  // namespace nibbets
