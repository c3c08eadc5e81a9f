#pragma once

namespace nibbets {

// Registers the components of the animators' test scenes.
void registerTestScenes();

}  // namespace nibbets
