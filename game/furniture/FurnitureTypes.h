#pragma once

namespace nibbets {

// Makes the furniture of the house known to scene files and tables.
void registerFurniture();

}  // namespace nibbets
