#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The console's page for the A/B test of this player.
class ContentAB : public Component {};

}  // namespace nibbets
