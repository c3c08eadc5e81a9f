#pragma once

namespace nibbets {

// Registers the console's pages and tests for outside services.
void registerServicePages();

}  // namespace nibbets
