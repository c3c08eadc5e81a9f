#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Packs a folder into a zip archive, and reads archives from a file or from downloaded bytes. All functions throw a
// FileError when they fail.
class Zip {
 public:
  enum class Level { Optimal = 0, Fastest = 1, None = 2 };
  // `zipPath` must not exist yet, and does not exist after a failure either.
  static void create(const std::string& folder, const std::string& zipPath, Level level = Level::Optimal, bool belowFolderName = false);

  static Zip open(const std::string& path);
  static Zip fromMemory(std::string bytes);
  Zip(Zip&&) noexcept;
  ~Zip();

  struct Entry {
    std::string name;           // as stored in the archive: it may lead out of the folder that it is unpacked to
    std::int64_t modified = 0;  // Unix milliseconds
    bool isFolder() const { return name.ends_with('/'); }
  };
  const std::vector<Entry>& entries() const { return entries_; }  // in the archive's order
  std::string read(std::size_t entry) const;
  // Reads the whole archive, and throws when anything is damaged. Call this before deleting what the archive is to
  // replace.
  void verify() const;

 private:
  struct Archive;
  explicit Zip(std::unique_ptr<Archive> archive);
  template <class Take>
  void readInto(std::size_t entry, Take take) const;

  std::unique_ptr<Archive> archive_;
  std::vector<Entry> entries_;
};

}  // namespace engine
