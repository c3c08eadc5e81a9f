#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/Label.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/windows/UserInterfaceBase.h"

namespace nibbets {

// The window after a mini-game was won: the creature dances beside the collected reward, and a bang is heard. From here the
// player goes on to the next level or home.
class MinigameWinUI : public UserInterfaceBase {
 public:
  Ref<Label> collectedBoltsText;
  std::vector<SoundItem> startParticleSounds;
  std::vector<Ref<SkeletonGraphic>> skeletonGraphics;

  bool comesByItself() const override { return true; }
  void SetSkin(const std::string& skin);
  void Open() override;
  void Close() override;
  void OnPressReturnToHome() { GoHome(); }
  static void describe(Type<MinigameWinUI>& type);

 protected:
  virtual int CollectedAmount() const = 0;
  virtual bool GoHome() = 0;  // returns false when the scene cannot be changed now
  void CloseWindow();         // closes the window without leaving the mini-game

 private:
  RoutineHandle bang;
};

}  // namespace nibbets
