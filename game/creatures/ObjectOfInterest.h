#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// Something in the house that a creature may want to do.
class ObjectOfInterest : public Component {};

}  // namespace nibbets
