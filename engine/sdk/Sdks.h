#pragma once

namespace engine {

// Registers the names of the outside libraries that were linked into this build, for the testers' self-tests, which
// list them. Call it once, before the first scene.
void registerSdks();

}  // namespace engine
