#pragma once

#include <string>

namespace engine {

// A file that only one process at a time can lock, for what two running games would spoil for each other. The system takes
// the lock back when its process ends, also after a crash; the empty file stays.
class FileLock {
 public:
  explicit FileLock(const std::string& path);  // throws a FileError when the file cannot be made
  ~FileLock();
  FileLock(const FileLock&) = delete;

  bool isHeld() const { return isHeld_; }

 private:
  int file_;
  bool isHeld_;
};

}  // namespace engine
