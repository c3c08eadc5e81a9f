#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The console's page for the saved data and its snapshots.
class ContentSavedData : public Component {};

}  // namespace nibbets
