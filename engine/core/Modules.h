#pragma once

namespace engine {

// Hangs every part of the engine into the phases of a frame.
void installModules();

}  // namespace engine
