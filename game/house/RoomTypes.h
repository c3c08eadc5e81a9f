#pragma once

namespace nibbets {

// Makes the rooms of the house, and what stories bring into them, known to scene files and tables.
void registerRooms();

}  // namespace nibbets
