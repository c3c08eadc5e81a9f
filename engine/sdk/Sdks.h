#pragma once

namespace engine {

// Makes the outside libraries that were linked into this build known by their names, for the testers' self-tests ask
// which ones there are. Call it once, before the first scene.
void registerSdks();

}  // namespace engine
