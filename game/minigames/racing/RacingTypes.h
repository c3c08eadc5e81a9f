#pragma once

namespace nibbets::PetsRacing {

// Makes the race known to scene files and tables.
void registerRacing();

}  // namespace nibbets::PetsRacing
