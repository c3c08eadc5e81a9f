#pragma once

namespace nibbets {

// The console's pages and tests about the services outside of the game.
void registerServicePages();

}  // namespace nibbets
