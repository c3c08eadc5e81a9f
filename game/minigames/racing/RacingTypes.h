#pragma once

namespace nibbets::PetsRacing {

// Registers the component and enum types of the race, so that scene files can use them.
void registerRacing();

}  // namespace nibbets::PetsRacing
