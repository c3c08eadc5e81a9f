#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Says what could not be done to which file, and why.
struct FileError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

enum class IfExists { Overwrite, Fail };

// Files and folders, for saved data, pictures and snapshots. Paths are UTF-8 with "/". Whatever fails throws a
// FileError. May be called from any thread.
class Files {
 public:
  static bool exists(const std::string& path);  // a file
  static bool folderExists(const std::string& path);

  static std::string read(const std::string& path);      // the bytes as they are
  static std::string readText(const std::string& path);  // without a byte-order mark
  static void write(const std::string& path, std::string_view data, IfExists ifExists = IfExists::Overwrite);
  static void append(const std::string& path, std::string_view data);
  // From the beginning on; what lies behind stays. The only way to write that never waits for the disk.
  static void overwrite(const std::string& path, std::string_view data);

  // Whatever happens meanwhile, even the end of the process, the file holds either all of the old or all of the new.
  static void writeAtomic(const std::string& path, std::string_view data);
  // The new file takes the main one's place, which becomes the backup. The main file is never missing.
  static void replace(const std::string& newFile, const std::string& main, const std::string& backup);

  // A file or a folder, to another place in the same file system. In one moment: nobody ever sees half of it. A file that
  // stands there already goes.
  static void move(const std::string& from, const std::string& to);
  // Two folders take each other's place, in one moment too wherever the file system can.
  static void exchange(const std::string& folder, const std::string& other);

  static void copy(const std::string& from, const std::string& to, IfExists ifExists = IfExists::Fail);
  static void remove(const std::string& path);             // a file; nothing happens when there is none
  static void removeEmptyFolder(const std::string& path);  // refused when something is in it
  static void removeFolder(const std::string& path);       // with everything in it
  static void createFolder(const std::string& path);       // and those above it

  // Full paths sorted by name, each folder before what is in it. `pattern` is for the last part of the path: "Item*".
  // Links are listed like files, and what is behind them is left alone.
  enum class Depth { Flat, Recursive };
  static std::vector<std::string> list(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);
  static std::vector<std::string> listFiles(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);
  static std::vector<std::string> listFolders(const std::string& folder, const std::string& pattern = "*", Depth depth = Depth::Flat);

  // Unix milliseconds. File systems that keep no time of creation give that of the last change.
  static std::int64_t created(const std::string& path);
  static std::int64_t modified(const std::string& path);
  static void setModified(const std::string& path, std::int64_t unixMilliseconds);

  static std::string join(const std::string& folder, const std::string& name);  // an absolute name stands alone
  static std::string absolute(const std::string& path);                         // without "." and ".."
  static std::string nameOf(const std::string& path);
  static std::string folderOf(const std::string& path);
  static std::string_view forbiddenInNames();
};

}  // namespace engine
