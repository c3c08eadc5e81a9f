#pragma once

namespace nibbets {

// Registers the components of advertisements for scene files, and the networks, which must be known before the first
// scene.
void registerAds();

}  // namespace nibbets
