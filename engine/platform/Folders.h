#pragma once

#include <string>

namespace engine {

// Where the game keeps its files on this device: full paths without a "/" at the end, made on first use. Resets and
// snapshots take everything in the data folder, so the engine keeps no files of its own there.
class Folders {
 public:
  static const std::string& data();      // saved data, pictures, snapshots
  static const std::string& settings();  // preferences and device values
  static const std::string& caches();    // logs, and what can be made again
  static std::string packed();           // read-only files that come with the game, below its content

  // Makes the first three. Throws a FileError when the game cannot write into one of them.
  static void prepare();

  // Puts all folders below this one: for tests, and for a second player on one machine.
  static void moveTo(const std::string& root);

  // Call this when the files of the next game are already in place, but the present game still runs for a moment: what
  // it still writes to `data` and `settings` goes to a folder that nothing reads, and that `forgetLastGame` deletes.
  static void leaveToNextGame();
  static void forgetLastGame();
};

}  // namespace engine
