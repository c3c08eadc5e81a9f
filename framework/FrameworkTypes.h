#pragma once

namespace nibbets {

// Makes the framework known to scene files: start-up, device, privacy, deep links.
void registerFramework();

}  // namespace nibbets
