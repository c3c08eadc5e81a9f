#include "engine/files/FileLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/core/Log.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

// Some file systems know no locks. A game that cannot be played there would be worse than one that can be opened twice.
bool lock(int file, const std::string& path) {
  if (::flock(file, LOCK_EX | LOCK_NB) == 0) return true;
  if (errno == EWOULDBLOCK) return false;
  Log::warning("cannot lock " + path + ": " + std::strerror(errno));
  return true;
}

}  // namespace

FileLock::FileLock(const std::string& path) : file_(::open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666)) {
  if (file_ < 0) throw FileError("cannot write " + path + ": " + std::strerror(errno));
  isHeld_ = lock(file_, path);
}

FileLock::~FileLock() { ::close(file_); }

}  // namespace engine
