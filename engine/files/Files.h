#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Its message says what could not be done to which file, and why.
struct FileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

enum class IfExists { Overwrite, Fail };

// Reads and writes files and folders, for saved data, pictures and snapshots. Paths are UTF-8 with "/". All functions
// throw a FileError when they fail, and may be called from any thread.
class Files {
 public:
  static bool exists(const std::string& path);  // false for a folder
  static bool folderExists(const std::string& path);

  static std::string read(const std::string& path);      // the bytes as they are
  static std::string readText(const std::string& path);  // without a byte-order mark
  static void write(const std::string& path, std::string_view data, IfExists ifExists = IfExists::Overwrite);
  static void append(const std::string& path, std::string_view data);
  // Writes over the beginning of the file; a longer old text stays behind the new one. This is the only way to write
  // that never waits for the disk.
  static void overwrite(const std::string& path, std::string_view data);

  // The file holds either all of the old data or all of the new, even if the process is killed meanwhile.
  static void writeAtomic(const std::string& path, std::string_view data);
  // `newFile` takes the place of `main`, which becomes the backup. There is a main file at every moment.
  static void replace(const std::string& newFile, const std::string& main, const std::string& backup);

  // Moves a file or a folder within the same file system, in a single step, and replaces a file that is already at
  // `to`.
  static void move(const std::string& from, const std::string& to);
  // Exchanges two folders, in a single step if the file system can do that.
  static void exchange(const std::string& folder, const std::string& other);

  static void copy(const std::string& from, const std::string& to, IfExists ifExists = IfExists::Fail);
  static void remove(const std::string& path);             // nothing happens when there is no such file
  static void removeEmptyFolder(const std::string& path);  // fails when the folder is not empty
  static void removeFolder(const std::string& path);       // with everything in it
  static void createFolder(const std::string& path);       // with missing folders above it

  // These return full paths sorted by name, each folder before what is in it. `pattern` is compared with the last part
  // of the path: "Item*". Links are listed like files, and never followed.
  enum class Depth { Flat, Recursive };
  static std::vector<std::string> list(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);
  static std::vector<std::string> listFiles(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);
  static std::vector<std::string> listFolders(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);

  // In Unix milliseconds. File systems that keep no time of creation give that of the last change.
  static std::int64_t created(const std::string& path);
  static std::int64_t modified(const std::string& path);
  static void setModified(const std::string& path, std::int64_t unixMilliseconds);

  static std::string join(const std::string& folder, const std::string& name);  // if `name` is an absolute path, `folder` is left out
  static std::string absolute(const std::string& path);                         // also removes "." and ".."
  static std::string nameOf(const std::string& path);
  static std::string folderOf(const std::string& path);
  static std::string_view forbiddenInNames();
};

}  // namespace engine
