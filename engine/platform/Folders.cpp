/*
 * Works out each folder on first use, creates it and remembers its path in one shared State. A
 * root set by moveTo takes the place of the user's XDG folders. leaveToNextGame works by filling
 * in the remembered paths beforehand, so later calls return those instead.
 */
#include "engine/platform/Folders.h"

#include <unistd.h>

#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>

#include "engine/core/Static.h"
#include "engine/data/Content.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

struct State {
  std::string root;
  std::string data;
  std::string settings;
  std::string caches;
  std::string aside;  // data and settings of the last game, once the next game has got the real folders
};
Static<State> state;

// A variable counts only if it holds an absolute path; otherwise the folder lies below HOME, or is
// the temporary one if HOME is missing too.
std::string homeFolder(const char* variable, const char* belowHome) {
  if (const char* set = std::getenv(variable); set && *set == '/') return set;
  const char* home = std::getenv("HOME");
  return home && *home ? Files::join(home, belowHome) : std::filesystem::temp_directory_path().string();
}

// With the root "/tmp/two", data becomes "/tmp/two/data". A path that is already filled in is
// returned without a look at the disk.
const std::string& made(std::string& path, const char* name, const char* variable, const char* belowHome) {
  if (path.empty()) {
    path = state->root.empty() ? Files::join(homeFolder(variable, belowHome), "nibbets") : Files::join(state->root, name);
    Files::createFolder(path);
  }
  return path;
}

}  // namespace

const std::string& Folders::data() { return made(state->data, "data", "XDG_DATA_HOME", ".local/share"); }
const std::string& Folders::settings() { return made(state->settings, "settings", "XDG_CONFIG_HOME", ".config"); }
const std::string& Folders::caches() { return made(state->caches, "caches", "XDG_CACHE_HOME", ".cache"); }
std::string Folders::packed() { return Files::join(Files::absolute(Content::folder()), "packed"); }

void Folders::prepare() {
  // Creating a file in a folder takes search permission as well as write permission.
  for (auto& folder : {data(), settings(), caches()})
    if (::access(folder.c_str(), W_OK | X_OK) != 0) throw FileError("cannot write into the folder " + folder + ": " + std::strerror(errno));
}

// Replaces the whole State, so remembered paths are forgotten and made again below the new root.
void Folders::moveTo(const std::string& root) { *state = {Files::absolute(root)}; }

void Folders::leaveToNextGame() {
  // The caches folder is not redirected, so this lies in the real one. Leftovers of an earlier
  // switch are deleted before the new folders are made.
  state->aside = Files::join(caches(), "last game");
  if (Files::folderExists(state->aside)) Files::removeFolder(state->aside);
  state->data = Files::join(state->aside, "data");
  state->settings = Files::join(state->aside, "settings");
  for (auto& folder : {state->data, state->settings}) Files::createFolder(folder);
}

void Folders::forgetLastGame() {
  if (!state->aside.empty()) Files::removeFolder(state->aside);
}

}  // namespace engine
