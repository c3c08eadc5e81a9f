/*
 * Reads the project's sources as plain text and reports each include line that points against the
 * order of the folders. The first test walks whole folder trees, the second looks at one folder
 * without its subfolders. Both count what they have looked at, so that a run which found nothing
 * to check cannot pass.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "engine/platform/ProjectFolder.h"

// Each folder may include only itself and those before it. `game/Game.cpp` puts everything together and may include all.
TEST(LayersTest, NobodyIncludesWhatStandsOnIt) {
  const std::vector<std::string> layers = {"engine", "framework", "services", "game", "tools"};
  const std::vector<std::string> top = {"game/Game.cpp"};
  const std::filesystem::path project = engine::projectFolder();
  int files = 0;
  // A file in "services" (layer 2) may not include "game/" or "tools/". Files in "tools", the last
  // layer, are counted but have nothing above them to avoid.
  for (std::size_t layer = 0; layer < layers.size(); ++layer)
    for (auto& entry : std::filesystem::recursive_directory_iterator(project / layers[layer])) {
      // The generic form has forward slashes on every platform, as the names in `top` do.
      const auto name = entry.path().lexically_relative(project).generic_string();
      if (!entry.is_regular_file() || std::find(top.begin(), top.end(), name) != top.end()) continue;
      ++files;
      std::ifstream text(entry.path());
      for (std::string line; std::getline(text, line);)
        for (std::size_t upper = layer + 1; upper < layers.size(); ++upper)
          EXPECT_FALSE(line.starts_with("#include \"" + layers[upper] + "/")) << name << ": " << line;
    }
  EXPECT_GT(files, 0);
}

// Creatures, furniture and the house are built on `game/house/places`, which therefore must not include them.
TEST(LayersTest, PlacesKnowNeitherHouseNorCreatures) {
  const std::filesystem::path project = engine::projectFolder();
  int includes = 0;
  for (auto& entry : std::filesystem::directory_iterator(project / "game/house/places")) {
    std::ifstream text(entry.path());
    for (std::string line; std::getline(text, line);) {
      if (!line.starts_with("#include \"game/")) continue;
      ++includes;
      EXPECT_TRUE(line.starts_with("#include \"game/house/places/") || line.starts_with("#include \"game/backbone/")) << entry.path() << ": " << line;
    }
  }
  EXPECT_GT(includes, 0);
}
