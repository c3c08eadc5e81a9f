#pragma once

namespace nibbets {

// Makes the advertisements known to scene files, and their networks known before the first scene.
void registerAds();

}  // namespace nibbets
