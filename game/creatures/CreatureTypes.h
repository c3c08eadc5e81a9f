#pragma once

namespace nibbets {

// Makes the creatures known to scene files and tables.
void registerCreatures();

}  // namespace nibbets
