#pragma once

#include <map>

#include "engine/ui/Button.h"
#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// The player's creature. It hops when the player taps above or below it, swipes, or presses an arrow on the screen or keyboard.
class PlayerNibbet : public Nibbet {
 public:
  float timeToHelp = 5;  // seconds without a hop after which the raft drifts slower, so that another raft comes near

  void OnPressButton(JumpDirection direction);
  void Restart(Ref<Platform> platform);
  void OnPickUpCoin();

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onLate() override;
  static void describe(Type<PlayerNibbet>& type) { type.base<Nibbet>().field("timeToHelp", &PlayerNibbet::timeToHelp); }

 private:
  void Listen(const char* button, JumpDirection direction);
  bool IsRacing() const;
  void SlowDown();
  void ReadSwipes();
  void EndSwipe(float upwards);
  void Hop(JumpDirection direction);
  void OnNibbetLose() override;
  void OnNibbetWin() override;
  bool IsPaddling() const override;
  void OnTakeOff() override;

  float jumpTimer = 0;
  std::map<int, glm::vec2> swipeStarts;  // by finger; none for a finger that came down while the race was paused
  JumpDirection buttonRegisteredJump = JumpDirection::NONE, swipeRegisteredJump = JumpDirection::NONE;
  JumpDirection firstHop = JumpDirection::NONE;  // the player's first hop, while it waits for a raft
};

}  // namespace nibbets::PetsRacing
