#pragma once

namespace engine {

// Makes bodies and colliders known to scene files, and lets both worlds take their steps.
void installPhysics();

}  // namespace engine
