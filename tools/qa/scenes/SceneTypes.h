#pragma once

namespace nibbets {

// Makes the parts of the animators' test scenes known.
void registerTestScenes();

}  // namespace nibbets
