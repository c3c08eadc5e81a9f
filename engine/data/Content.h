#pragma once

#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {

// Finds the files that the game is made of, by their path below the content folder or by their bare name.
class Content {
 public:
  static void setFolder(const std::string& folder);
  static const std::string& folder();

  // Returns the file's full path, or "" when there is none. `kinds` are endings such as ".png", tried in their order;
  // `below` limits the search for bare names to one folder, as in "scenes".
  static std::string find(const std::string& name, const std::vector<std::string>& kinds, const std::string& below = "");
  // All files of these kinds below a folder, sorted by path.
  static std::vector<std::string> all(const std::string& below, const std::vector<std::string>& kinds);

  // Returns null, and logs one line, when the file is missing or malformed. Comments are allowed.
  static Json readJson(const std::string& file);
  static std::string readText(const std::string& file);  // throws when the file cannot be read

  // For tests: uses `text` in place of a file.
  static void put(const std::string& path, const std::string& text);
};

}  // namespace engine
