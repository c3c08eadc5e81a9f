#pragma once

#include "engine/ui/Button.h"
#include "game/minigames/racing/Nibbet.h"

namespace nibbets::PetsRacing {

// The player's creature. A tap above or below it, a swipe, an arrow on the screen or on a keyboard: all let it hop.
class PlayerNibbet : public Nibbet {
 public:
  float timeToHelp = 5;  // seconds: whoever waits so long drifts slower, until a raft comes along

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
  void ReadSwipe();
  void Hop(JumpDirection direction);
  void OnNibbetLose() override;
  void OnNibbetWin() override;
  bool IsPaddling() const override;
  void OnTakeOff() override;

  float jumpTimer = 0;
  std::optional<glm::vec2> startPosition;  // of a swipe that began in the running race
  JumpDirection buttonRegisteredJump = JumpDirection::NONE, swipeRegisteredJump = JumpDirection::NONE;
};

}  // namespace nibbets::PetsRacing
