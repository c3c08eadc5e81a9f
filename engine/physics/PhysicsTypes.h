#pragma once

namespace engine {

// Makes bodies and colliders known to scene files, and adds the physics step to the frame loop.
void installPhysics();

}  // namespace engine
