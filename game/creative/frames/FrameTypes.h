#pragma once

namespace nibbets {

// Makes the picture frames of the house known to scenes.
void registerFrames();

}  // namespace nibbets
