#pragma once

namespace nibbets {

// Makes eggs, boxes, hints and stickers known to scene files and tables.
void registerProgression();

}  // namespace nibbets
