#pragma once

namespace nibbets {

// Registers the components of the game's backbone for scene files: touches, scene changes, windows, camera, sounds,
// timers.
void registerBackbone();

}  // namespace nibbets
