#pragma once

namespace nibbets {

// Makes the creatures, and all that belongs to their bodies, known to scene files and tables.
void registerCreatures();

}  // namespace nibbets
