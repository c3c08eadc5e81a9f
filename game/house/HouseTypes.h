#pragma once

namespace nibbets {

// Makes the classes of the house known to scene files and tables.
void registerHouse();

}  // namespace nibbets
