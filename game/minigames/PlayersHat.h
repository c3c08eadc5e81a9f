#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Shows the hat that the player's creature wears, on the creature's picture in a window.
class PlayersHat : public Component {
 public:
  void onStarted() override;
};

}  // namespace nibbets
