#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/minigames/jumper/Booster.h"

namespace nibbets::JumperV3 {

// The booster that puts a coin on every free leaf, for `ROWS_ACTIVE` rows.
class JumperCoinGenerator : public Component {
 public:
  static constexpr int ROWS_ACTIVE = 10;

  SoundItem StartSound, EndSound;

  void Use();
  void Expire();
  void AddJumps(int rows);  // rows that the creature has jumped or flown
  void onCreated() override;
  static void describe(Type<JumperCoinGenerator>& type) {
    type.field("StartSound", &JumperCoinGenerator::StartSound).field("EndSound", &JumperCoinGenerator::EndSound);
  }

 private:
  void OnJump(int) { AddJumps(1); }
  int rowsRemaining = 0;
};

}  // namespace nibbets::JumperV3
