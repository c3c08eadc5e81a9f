#pragma once

#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/jumper/GridTile.h"

namespace nibbets::JumperV3 {

// The animations of a leaf; each value is a trigger of its animator.
enum class PlatformAction { JumpOn, JumpOff, ChangeState, Regenerate, Break };

// A leaf on which the creature lands. Leaves are pooled; the state of a leaf is kept in the `PlatformInfo` of its cell.
class BasePlatform : public Component {
 public:
  std::vector<SoundItem> jumpOnSounds, jumpOffSounds;
  Ref<Animator> animator;

  virtual void OnJumpOnPlatform();
  virtual void OnJumpOffPlatform();
  virtual void SetPlatformInfo(std::shared_ptr<PlatformInfo> info) = 0;
  virtual std::shared_ptr<PlatformInfo> GetPlatformInfo() { return info; }

  Ref<GridTile> GetGridTile() const { return tile; }
  void SetGridTile(Ref<GridTile> gridTile) { tile = gridTile; }  // none while the leaf waits in its pool
  void TriggerAnimation(PlatformAction action);
  void ResetAnimationTrigger(PlatformAction action);
  void OnPlatformVisible();
  void OnPlatformInvisible();

  static void describe(Type<BasePlatform>& type) {
    type.field("jumpOnSounds", &BasePlatform::jumpOnSounds)
        .field("jumpOffSounds", &BasePlatform::jumpOffSounds)
        .field("animator", &BasePlatform::animator);
  }

 protected:
  static bool IsRunning();  // false while the game is paused
  static constexpr const char* PLAYER_ON_PLATFORM = "PlayerOnPlatform";
  bool IsPlayerHere() const;
  void DropPlayer();  // lets the creature fall through the leaf

  Ref<GridTile> tile;
  std::shared_ptr<PlatformInfo> info;
};

}  // namespace nibbets::JumperV3
