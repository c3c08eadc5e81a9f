#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// The console's page for the self-tests of outside services.
class ContentIntegrationTest : public Component {};

}  // namespace nibbets
