#pragma once

namespace nibbets {

// Registers the framework's components for scene files: start-up, device, privacy, deep links.
void registerFramework();

}  // namespace nibbets
