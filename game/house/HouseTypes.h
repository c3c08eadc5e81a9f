#pragma once

namespace nibbets {

// Makes the house and what it holds known to scene files and tables.
void registerHouse();

}  // namespace nibbets
