#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// A place inside a scene, such as a poster, that a network may fill with an advertisement.
class InGameAdUnit : public Component {};

}  // namespace nibbets
