#pragma once

namespace nibbets {

// Makes known to scene files and tables what the player earns in the house.
void registerEconomy();

}  // namespace nibbets
