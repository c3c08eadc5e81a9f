#pragma once

namespace nibbets {

// Makes the components of the creative modes known to scenes.
void registerCreative();

}  // namespace nibbets
