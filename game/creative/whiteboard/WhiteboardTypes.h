#pragma once

namespace nibbets {

// Makes the whiteboard and what is painted on it known to scenes.
void registerWhiteboard();

}  // namespace nibbets
