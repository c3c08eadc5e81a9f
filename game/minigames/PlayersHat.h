#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The hat that the player's creature wears, for its picture in a window: a child wants to see its friend there as it came.
class PlayersHat : public Component {
 public:
  void onStarted() override;
};

}  // namespace nibbets
