#pragma once

#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/minigames/SpinningWheel.h"

namespace nibbets {

// The window with the prize wheel. It opens over the paused game and spins by itself; the prize flies to its button, and
// the game goes on. Each game says how it is paused and what its prizes are.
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
  // Tells when the prize has been counted.
  virtual void GivePrize(std::size_t part, glm::vec3 from, std::function<void()> onCounted) = 0;

 private:
  void Spin();
};

}  // namespace nibbets
