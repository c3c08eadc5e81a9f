#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The console's page for what the session counted.
class ContentStats : public Component {};

}  // namespace nibbets
