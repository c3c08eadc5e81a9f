#pragma once

#include <string>

namespace engine {

// Where the game keeps its files on this device: full paths without a "/" at the end, made on first use. Resets and
// snapshots take everything in the data folder, so nothing of the engine's own lies in it.
class Folders {
 public:
  static const std::string& data();      // saved data, pictures, snapshots
  static const std::string& settings();  // preferences and device values
  static const std::string& caches();    // logs, and what can be made again
  static std::string packed();           // read-only files that come with the game, below its content

  // Makes the first three. Throws a FileError when the game cannot write into one of them.
  static void prepare();

  // All of them below one folder, for tests and for a second player on one machine.
  static void moveTo(const std::string& root);

  // For a game that soon ends while the next one's files stand in their places already: what it still puts into data and
  // settings goes where nobody looks, and is gone when the engine ends.
  static void leaveToNextGame();
  static void forgetLastGame();
};

}  // namespace engine
