#pragma once

namespace nibbets {

// Makes the stories known to scene files and tables.
void registerStories();

}  // namespace nibbets
