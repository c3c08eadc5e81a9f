#pragma once

namespace nibbets {

// Makes the game's backbone known to scene files: touches, scene changes, windows, camera, sounds, timers.
void registerBackbone();

}  // namespace nibbets
