/*
 * Makes a uniquely named folder on construction and removes it with all its contents on
 * destruction; copying is forbidden because the first copy to go would delete the other's folder.
 */
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace engine {

// An empty folder for one test, which is deleted afterwards.
class TemporaryFolder {
 public:
  TemporaryFolder() {
    auto name = (std::filesystem::temp_directory_path() / "nibbets-XXXXXX").string();
    if (!mkdtemp(name.data())) throw std::runtime_error("no temporary folder can be made");
    path = name;
  }
  ~TemporaryFolder() {
    // Taking an error code keeps `remove_all` from throwing file errors out of the destructor.
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
  }
  TemporaryFolder(const TemporaryFolder&) = delete;

  std::string operator/(const std::string& name) const { return path + "/" + name; }

  std::string path;
};

}  // namespace engine
