/*
 * Wraps Linux file calls and std::filesystem so that failures become a FileError that names the
 * action, the path and the reason. Plain reads and writes go through Descriptor, which closes the
 * file on every way out. writeAtomic(), copy() and the backup in replace() first build a hidden
 * file beside the target, guarded by Growing, and then rename it, so that the target is never seen
 * half written. The list functions share collect() and differ only in which entries they want.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <mutex>
#include <system_error>

namespace engine {
namespace {

namespace fs = std::filesystem;

[[noreturn]] void fail(const std::string& action, const std::string& path, int error) {
  throw FileError("cannot " + action + " " + path + ": " + std::generic_category().message(error));
}
// Reads errno, so no other system call may come between the failed one and this.
[[noreturn]] void fail(const std::string& action, const std::string& path) { fail(action, path, errno); }
void check(const std::string& action, const std::string& path, const std::error_code& error) {
  if (error) throw FileError("cannot " + action + " " + path + ": " + error.message());
}

// An open file, which is closed even when an exception is thrown.
class Descriptor {
 public:
  Descriptor(const std::string& action, const std::string& path, int flags) : action_(action), path_(path) {
    // The mode 0666 is narrowed by the process's umask. O_CLOEXEC keeps the file from staying open
    // in programs that this process starts.
    number_ = ::open(path.c_str(), flags | O_CLOEXEC, 0666);
    if (number_ < 0) fail(action, path);
  }
  // An error is ignored here, since a destructor must not throw; whoever writes calls close() to
  // learn of it.
  ~Descriptor() {
    if (number_ >= 0) ::close(number_);
  }
  Descriptor(const Descriptor&) = delete;

  void write(std::string_view data) {
    while (!data.empty()) {
      // The system may take only a part of the data, so the loop goes on with the rest. A call
      // that a signal interrupted is simply repeated.
      const auto written = ::write(number_, data.data(), data.size());
      if (written < 0 && errno == EINTR) continue;
      if (written < 0) fail(action_, path_);
      data.remove_prefix(static_cast<std::size_t>(written));
    }
  }
  std::string readAll() {
    std::string data;
    std::array<char, 1 << 16> buffer;
    for (;;) {
      // Reads until the system reports the end instead of asking for the size first, so a file
      // that grows meanwhile does no harm.
      const auto count = ::read(number_, buffer.data(), buffer.size());
      if (count < 0 && errno == EINTR) continue;
      if (count < 0) fail(action_, path_);
      if (count == 0) return data;
      data.append(buffer.data(), static_cast<std::size_t>(count));
    }
  }
  // Waits until the data is on the disk; a file that is renamed before that may turn out empty after a power cut.
  void settle() {
    // EINVAL means that this kind of file cannot be synchronised at all, which is no reason to
    // give up the write.
    if (::fdatasync(number_) != 0 && errno != EINVAL) fail(action_, path_);
  }
  void close() {
    // The number is cleared before closing, even if that fails. Otherwise the destructor would
    // close it again, and by then it might belong to a file that another thread has opened.
    const int number = std::exchange(number_, -1);
    if (::close(number) != 0) fail(action_, path_);
  }

 private:
  std::string action_;
  std::string path_;
  int number_;
};

void writeWith(const std::string& action, const std::string& path, int flags, std::string_view data) {
  Descriptor file(action, path, O_WRONLY | O_CREAT | flags);
  file.write(data);
  file.close();
}

// The unfinished copy of a file, which is renamed to the real file once it is complete. Its name is hidden from lists
// such as "Item*", and always the same, so that the next write replaces what a killed process has left.
class Growing {
 public:
  // The constructor only works out the name and waits for the lock; the file itself is made by the
  // caller. The lock is held until the object is gone.
  explicit Growing(const std::string& path) : path(beside(path)), lock_(turn(path)) {}
  // After a successful rename there is nothing left to delete, and the error is ignored. The lock
  // is a member, so it is released only after this, and no other thread's new copy can be deleted
  // by mistake.
  ~Growing() { ::unlink(path.c_str()); }

  const std::string path;

 private:
  // "saves/a.txt" becomes "saves/.a.txt.part". The copy has to lie in the same folder, because a
  // rename cannot cross file systems.
  static std::string beside(const std::string& path) {
    std::string name = ".";
    name.append(Files::nameOf(path)).append(".part");
    return Files::join(Files::folderOf(path), name);
  }
  // Two threads that write the same file have to wait for each other.
  static std::mutex& turn(const std::string& path) {
    // Paths share 16 locks by their hash, so unrelated files may sometimes wait for each other.
    // For the same reason a thread must not hold two Growing objects at once: if both fell on the
    // same lock, it would wait for itself.
    static std::array<std::mutex, 16> turns;
    return turns[std::hash<std::string>()(path) % turns.size()];
  }
  std::lock_guard<std::mutex> lock_;
};

void rename(const std::string& action, const std::string& from, const std::string& to) {
  if (::rename(from.c_str(), to.c_str()) != 0) fail(action, to);
}

// In `pattern`, "*" stands for any text and "?" for one character.
bool matches(std::string_view name, std::string_view pattern) {
  if (pattern.empty()) return name.empty();
  // The star either stands for nothing or takes one character and stays. For "Item12" and "Item*"
  // it takes "1", then "2", and then matches the empty rest.
  if (pattern[0] == '*') return matches(name, pattern.substr(1)) || (!name.empty() && matches(name.substr(1), pattern));
  return !name.empty() && (pattern[0] == '?' || pattern[0] == name[0]) && matches(name.substr(1), pattern.substr(1));
}

// Looks at the path itself and not at what a link points to. This keeps collect() from running in
// circles through links, and removeFolder() from accepting a link.
bool isFolderItself(const std::string& path) { return fs::is_directory(fs::symlink_status(path)); }

template <class Wanted>
void collect(const std::string& folder, const std::string& pattern, Files::Depth depth, const Wanted& wanted, std::vector<std::string>& found) {
  // The folder is read to its end before anything is done with its entries, so they can be sorted
  // and no folder stays open during the recursion.
  std::vector<std::string> paths;
  std::error_code error;
  for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) paths.push_back(entry->path().string());
  check("list", folder, error);
  std::sort(paths.begin(), paths.end());
  for (auto& path : paths) {
    const bool isFolder = isFolderItself(path);
    if (wanted(isFolder) && matches(Files::nameOf(path), pattern)) found.push_back(path);
    // Subfolders are searched even if their own name does not match the pattern or folders are not
    // wanted.
    if (isFolder && depth == Files::Depth::Recursive) collect(path, pattern, depth, wanted, found);
  }
}

template <class Wanted>
std::vector<std::string> listed(const std::string& folder, const std::string& pattern, Files::Depth depth, Wanted wanted) {
  std::vector<std::string> found;
  collect(folder, pattern, depth, wanted, found);
  return found;
}

struct statx times(const std::string& path) {
  struct statx result {};
  // With no flags this follows links and gives the times of the target.
  if (::statx(AT_FDCWD, path.c_str(), 0, STATX_BTIME | STATX_MTIME, &result) != 0) fail("look at", path);
  return result;
}
// Also right before 1970, as the nanoseconds always count forwards: -1 s and 999,000,000 ns give
// -1000 + 999 = -1 ms.
std::int64_t milliseconds(const struct statx_timestamp& time) { return time.tv_sec * 1000 + time.tv_nsec / 1'000'000; }

}  // namespace

bool Files::exists(const std::string& path) {
  std::error_code error;
  // A link whose target is missing counts as absent, and so does a path that cannot be examined.
  return fs::exists(path, error) && !fs::is_directory(path, error);
}

bool Files::folderExists(const std::string& path) {
  std::error_code error;
  return fs::is_directory(path, error);
}

std::string Files::read(const std::string& path) { return Descriptor("read", path, O_RDONLY).readAll(); }

std::string Files::readText(const std::string& path) {
  auto text = read(path);
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  return text;
}

void Files::write(const std::string& path, std::string_view data, IfExists ifExists) {
  // O_EXCL lets the system check and create in one step, so of two writers only one succeeds.
  // O_TRUNC empties the old file before the new data arrives.
  writeWith("write", path, ifExists == IfExists::Fail ? O_EXCL : O_TRUNC, data);
}

void Files::append(const std::string& path, std::string_view data) { writeWith("append to", path, O_APPEND, data); }
void Files::overwrite(const std::string& path, std::string_view data) { writeWith("write", path, 0, data); }

void Files::writeAtomic(const std::string& path, std::string_view data) {
  // Declared before the descriptor, so on an error the file is closed first, then deleted, and the
  // lock is released last.
  const Growing growing(path);
  Descriptor file("write", growing.path, O_WRONLY | O_CREAT | O_TRUNC);
  file.write(data);
  // Has to come before the rename. If anything fails up to here, the old file is still untouched.
  file.settle();
  file.close();
  rename("write", growing.path, path);
}

void Files::replace(const std::string& newFile, const std::string& main, const std::string& backup) {
  // Both files are checked before anything changes, so a missing one leaves the backup as it was.
  if (!exists(newFile)) fail("replace " + main + " by", newFile, ENOENT);
  if (!exists(main)) fail("replace", main, ENOENT);
  if (!backup.empty()) {
    // The backup becomes a second name of the main file, so that the main file is never missing. If the process was
    // killed between these steps, the backup may already be the same file as the main one; then renaming `second` does
    // nothing, and `second` is deleted at the end of this block.
    const Growing second(backup);
    ::unlink(second.path.c_str());
    // link() refuses a name that is already taken, hence the unlink() before it.
    if (::link(main.c_str(), second.path.c_str()) != 0) {
      std::error_code error;  // some file systems allow no second names
      fs::copy_file(main, second.path, fs::copy_options::overwrite_existing, error);
      check("back up", main, error);
    }
    // Takes the place of an older backup in a single step.
    rename("back up " + main + " to", second.path, backup);
  }
  rename("replace", newFile, main);
}

void Files::move(const std::string& from, const std::string& to) { rename("move " + from + " to", from, to); }

void Files::exchange(const std::string& folder, const std::string& other) {
  if (::renameat2(AT_FDCWD, folder.c_str(), AT_FDCWD, other.c_str(), RENAME_EXCHANGE) == 0) return;
  // Only these two errors mean that the exchange itself is not supported; others, such as a
  // missing folder, are reported.
  if (errno != EINVAL && errno != ENOSYS) fail("exchange " + folder + " for", other);
  // With folders A and B: A becomes A.exchanged, B becomes A, and A.exchanged becomes B. The order
  // matters, as each move needs a free name.
  const auto between = folder + ".exchanged";
  move(folder, between);
  move(other, folder);
  move(between, other);
}

void Files::copy(const std::string& from, const std::string& to, IfExists ifExists) {
  if (ifExists == IfExists::Fail && exists(to)) fail("copy " + from + " to", to, EEXIST);
  // Copies under the hidden name first, so a copy that breaks off leaves nothing incomplete at
  // `to`.
  const Growing growing(to);
  std::error_code error;
  fs::copy_file(from, growing.path, fs::copy_options::overwrite_existing, error);
  check("copy " + from + " to", to, error);
  rename("copy " + from + " to", growing.path, to);
}

void Files::remove(const std::string& path) {
  if (::unlink(path.c_str()) != 0 && errno != ENOENT) fail("delete", path);
}

void Files::removeEmptyFolder(const std::string& path) {
  if (::rmdir(path.c_str()) != 0) fail("delete the folder", path);
}

void Files::removeFolder(const std::string& path) {
  // A link to a folder is refused as "not a directory"; a path where nothing exists gets its own
  // error.
  if (!isFolderItself(path)) fail("delete the folder", path, fs::exists(fs::symlink_status(path)) ? ENOTDIR : ENOENT);
  std::error_code error;
  fs::remove_all(path, error);
  check("delete the folder", path, error);
}

void Files::createFolder(const std::string& path) {
  std::error_code error;
  fs::create_directories(path, error);
  check("create the folder", path, error);
  // Checks the outcome itself, so that a file already at this path is reported and not taken for
  // the folder.
  if (!folderExists(path)) fail("create the folder", path, EEXIST);
}

std::vector<std::string> Files::list(const std::string& folder, const std::string& pattern, Depth depth) {
  return listed(folder, pattern, depth, [](bool) { return true; });
}
std::vector<std::string> Files::listFiles(const std::string& folder, const std::string& pattern, Depth depth) {
  return listed(folder, pattern, depth, [](bool isFolder) { return !isFolder; });
}
std::vector<std::string> Files::listFolders(const std::string& folder, const std::string& pattern, Depth depth) {
  return listed(folder, pattern, depth, [](bool isFolder) { return isFolder; });
}

std::int64_t Files::created(const std::string& path) {
  const auto found = times(path);
  // The system sets this bit only if the file system really supplied a time of creation.
  return milliseconds(found.stx_mask & STATX_BTIME ? found.stx_btime : found.stx_mtime);
}

std::int64_t Files::modified(const std::string& path) { return milliseconds(times(path).stx_mtime); }

void Files::setModified(const std::string& path, std::int64_t unixMilliseconds) {
  // Rounds down, because the nanoseconds must not be negative: -1 ms gives 0 - 1 = -1 s and
  // 999,000,000 ns, while 1500 ms gives 1 s and 500,000,000 ns.
  const auto seconds = unixMilliseconds / 1000 - (unixMilliseconds % 1000 < 0);
  const timespec modified{seconds, (unixMilliseconds - seconds * 1000) * 1'000'000};
  // The first entry is the time of last access, which stays as it is.
  const timespec times[] = {{0, UTIME_OMIT}, modified};
  if (::utimensat(AT_FDCWD, path.c_str(), times, 0) != 0) fail("set the time of", path);
}

std::string Files::join(const std::string& folder, const std::string& name) { return (fs::path(folder) / name).string(); }

std::string Files::absolute(const std::string& path) {
  std::error_code error;
  // ".." is resolved in the text alone, without looking at links on the disk.
  auto result = fs::absolute(path, error).lexically_normal().string();
  check("find", path, error);
  // Normalising "/a/b/.." gives "/a/", so the slash is removed unless the caller wrote one. The
  // root "/" keeps its own.
  if (result.size() > 1 && result.back() == '/' && path.back() != '/') result.pop_back();
  return result;
}

// A path that ends in "/" has an empty name: for "/a/b/" this gives "", and folderOf() gives
// "/a/b".
std::string Files::nameOf(const std::string& path) { return fs::path(path).filename().string(); }
std::string Files::folderOf(const std::string& path) { return fs::path(path).parent_path().string(); }
// The length is given because the first character is a zero byte, at which a plain C string would
// end.
std::string_view Files::forbiddenInNames() { return {"\0/", 2}; }

}  // namespace engine
