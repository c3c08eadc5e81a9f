/*
 * Copies the game's data folder into named snapshot folders and puts such a copy back in place of
 * the present data. Both directions go through NewFolder: files are gathered there first, and only
 * a finished copy becomes a snapshot or replaces the game's files. GetCachedFiles decides through
 * IsKept which paths take part in copying, clearing and restoring. Loading and resetting end in a
 * restart through StartsAnew, while failures are logged and told to testers by MessageEvent.
 */
#include "tools/qa/GameSnapshotController.h"

#include <algorithm>

#include "engine/app/Application.h"
#include "engine/core/Tasks.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/text/TextTools.h"
#include "framework/saving/SavedData.h"

namespace nibbets {
namespace {

// Restarts the game when the scope ends, also after an error: the game then runs with the data that is there.
struct StartsAnew {
  static constexpr double kTimeToRead = 1;  // seconds in which testers can read the last message
  ~StartsAnew() { Application::startAnew(kTimeToRead); }
};

// Parts of paths in the data folder that belong to the device, to outside services or to all players. They are neither
// saved nor replaced.
constexpr const char* files_exclude_paths[] = {
    GameSnapshotController::FOLDER_NAME_GAME_SNAPSHOTS, "app_config", "cache/", "GoogleService-Info", "vungle_cache/", "no_backup/", ".DS_Store"};

// Expects the path to begin with the root and a separator: with the root "/data", "/data/a/b"
// gives "a/b". For the root itself substr would throw.
std::string Below(const std::string& root, const std::string& path) { return path.substr(root.size() + 1); }

GameSnapshot Describe(const std::string& path) {
  return {SnapshotStorageType::Local, DateTime::fromUnixMilliseconds(Files::created(path)).toLocal(), Files::nameOf(path), path};
}

}  // namespace

glm::vec4 GameSnapshotController::Message::GetTextColor(Type type) {
  switch (type) {
    case Type::Success: return {0, 1, 0, 1};
    case Type::Warning: return {1, 0.92f, 0.016f, 1};
    case Type::Error: return {1, 0, 0, 1};
    default: return {1, 1, 1, 1};
  }
}

// ---- Wherever they are kept

void GameSnapshotController::CreateSnapshot(const std::string& name, SnapshotStorageType type) {
  // The online call is not awaited, so a return from here does not mean that the work is done.
  if (type == SnapshotStorageType::Online) CreateSnapshotOnline(name);
  if (type == SnapshotStorageType::Local) CreateSnapshotLocal(name);
}

void GameSnapshotController::Load(const GameSnapshot& snapshot) {
  if (snapshot.storage_type == SnapshotStorageType::Online) LoadOnline(snapshot);
  if (snapshot.storage_type == SnapshotStorageType::Local) LoadLocal(snapshot);
}

void GameSnapshotController::RemoveSnapshot(const GameSnapshot& snapshot) {
  if (snapshot.storage_type == SnapshotStorageType::Online) RemoveSnapshotOnline(snapshot);
  if (snapshot.storage_type == SnapshotStorageType::Local) RemoveSnapshotLocal(snapshot);
}

Async<GameSnapshotController::Snapshots> GameSnapshotController::GetSnapshots(SnapshotStorageType type) {
  if (type == SnapshotStorageType::Online) co_return co_await GetOnlineSnapshots();
  if (type == SnapshotStorageType::Local) co_return GetLocalSnapshots();
  co_return Snapshots();
}

// ---- On the device

std::string GameSnapshotController::snapshots_folder_path() { return Files::join(Folders::data(), FOLDER_NAME_GAME_SNAPSHOTS); }

// "." and ".." are refused, because they name the folder of all snapshots and the one above it.
bool GameSnapshotController::CanBeNamed(const std::string& name) {
  // The trimmed text serves the checks only: " .. " is refused like "..", and a name of blanks
  // counts as empty. The folder gets the name as it was typed.
  const auto plain = TextTools::trimmed(name);
  return !plain.empty() && plain != "." && plain != ".." && name.find_first_of(std::string(Files::forbiddenInNames()) + '\\') == std::string::npos;
}

void GameSnapshotController::CreateSnapshotLocal(const std::string& name) {
  if (name.empty()) return Log::warning("GameSnapshotController::CreateSnapshotLocal Empty game snapshot name provided");
  try {
    if (!CanBeNamed(name)) throw FileError("no folder can be called that");
    // Saved first, so that the files hold the game's present values when they are copied.
    SavedData::Save();
    drainTasks();
    DropNewFolder();
    CopyCachedFiles(Folders::data(), NewFolder());
    // The copy makes a folder such as "cache" even though "cache/" excludes the files in it. Such
    // empty folders are dropped here.
    RemoveEmptyDirectories(NewFolder());
    Files::createFolder(snapshots_folder_path());
    const auto folder = Files::join(snapshots_folder_path(), name);
    // An older snapshot of this name stays untouched until the new copy is complete. After the
    // exchange its content lies in NewFolder, where DropNewFolder deletes it; after a plain move
    // nothing is left to drop.
    if (Files::folderExists(folder))
      Files::exchange(NewFolder(), folder);
    else
      Files::move(NewFolder(), folder);
    DropNewFolder();
  } catch (const std::exception& error) {
    Log::error("GameSnapshotController::CreateSnapshotLocal Failed creating '" + name + "'. Reason: " + error.what());
    guarded(DropNewFolder, [] { return "tidying up after a snapshot"; });
    Tell("Failed creating snapshot. Check console for details.", Message::Type::Error);
  }
}

// Copies the snapshot completely before it replaces any file of the present game, so that an error does no harm.
void GameSnapshotController::LoadLocal(const GameSnapshot& snapshot) {
  if (!Files::folderExists(snapshot.path)) {
    const auto text = "Failed loading '" + snapshot.name + "' snapshot. Path doesn't exist.";
    Log::warning(text);
    return Tell(text, Message::Type::Warning);
  }
  try {
    // Clears what an interrupted run may have left, or those files would be mixed into the
    // restored data.
    DropNewFolder();
    CopyCachedFiles(snapshot.path, NewFolder());
    // An error before this call leaves the game running as it was. Within it StartsAnew asks for a
    // restart even if a move fails halfway, so the message that follows has to be read during
    // kTimeToRead.
    PlayOnWithNewFolder();
    Tell("Loaded '" + snapshot.name + "'", Message::Type::Success);
  } catch (const std::exception& error) {
    Log::error("GameSnapshotController::LoadLocal Failed loading '" + snapshot.name + "'. Reason: " + error.what());
    Tell("Failed to load '" + snapshot.name + "'", Message::Type::Error);
  }
}

void GameSnapshotController::ResetSavedData() {
  const StartsAnew afterwards;
  ClearSavedData();
}

void GameSnapshotController::RemoveSnapshotLocal(const GameSnapshot& snapshot) {
  try {
    // The snapshot leaves the list before it is deleted, so an interrupted deletion cannot leave
    // half of it there: "game_snapshots/boss" first becomes "game_snapshots_old".
    const auto unlisted = Files::folderOf(snapshot.path) + "_old";
    if (Files::folderExists(unlisted)) Files::removeFolder(unlisted);
    Files::move(snapshot.path, unlisted);
    Files::removeFolder(unlisted);
    OnSnapshotDeletedEvent(snapshot);
  } catch (const std::exception& error) {
    Log::info(std::string("GameSnapshotController:RemoveSnapshot, Failed removing snapshot directory. Reason: ") + error.what());
    Tell("Failed removing snapshot directory. Check console for details.", Message::Type::Error);
  }
}

GameSnapshotController::Snapshots GameSnapshotController::GetLocalSnapshots() {
  try {
    Snapshots snapshots;
    if (!Files::folderExists(snapshots_folder_path())) return snapshots;
    for (auto& folder : Files::listFolders(snapshots_folder_path())) snapshots.push_back(Describe(folder));
    return snapshots;
  } catch (const FileError&) {
    // To the caller, a folder that cannot be read looks the same as one without snapshots.
    return {};
  }
}

std::optional<GameSnapshot> GameSnapshotController::GetLocalSnapshot(const std::string& name) {
  try {
    const auto folder = Files::join(snapshots_folder_path(), name);
    // Without CanBeNamed, the name ".." would lead to the data folder, which exists and would pass
    // for a snapshot.
    if (!CanBeNamed(name) || !Files::folderExists(folder)) return std::nullopt;
    return Describe(folder);
  } catch (const FileError&) {
    return std::nullopt;
  }
}

// ---- Files

// The folder in which a new snapshot is put together. It is outside the folder of the snapshots, so that lists never
// show it.
std::string GameSnapshotController::NewFolder() { return snapshots_folder_path() + "_new"; }

void GameSnapshotController::DropNewFolder() {
  if (Files::folderExists(NewFolder())) Files::removeFolder(NewFolder());
}

// An excluded part matches anywhere in the path: "cache/" also covers "vungle_cache/a", and
// "game_snapshots" covers the "_new" and "_old" folders beside it. So a copy of the data folder
// never takes in NewFolder, and ClearCachedFiles leaves it alone.
bool GameSnapshotController::IsKept(const std::string& path) {
  return std::ranges::none_of(files_exclude_paths, [&](auto* excluded) { return TextTools::contains(path, excluded); });
}

// Judges only the part of the path below `root`: the path to the data folder itself may contain an excluded word.
std::vector<std::string> GameSnapshotController::GetCachedFiles(const std::string& root) {
  // The list is complete before a caller touches a file, so callers can move or delete while they
  // walk through it.
  auto paths = Files::list(root, "*", Files::Depth::Recursive);
  std::erase_if(paths, [&](auto& path) { return !IsKept(Below(root, path)); });
  return paths;
}

void GameSnapshotController::CopyCachedFiles(const std::string& from, const std::string& to) {
  Files::createFolder(to);
  for (auto& path : GetCachedFiles(from)) {
    const auto copy = Files::join(to, Below(from, path));
    if (Files::folderExists(path))
      Files::createFolder(copy);
    else
      Files::copy(path, copy);
  }
}

// Goes into subfolders first: if "a" holds only an empty "b", then "b" is removed, which leaves
// "a" empty and removes it too. The root itself stays.
void GameSnapshotController::RemoveEmptyDirectories(const std::string& root) {
  for (auto& folder : Files::listFolders(root)) {
    RemoveEmptyDirectories(folder);
    if (Files::list(folder).empty()) Files::removeEmptyFolder(folder);
  }
}

void GameSnapshotController::ClearCachedFiles() {
  for (auto& path : GetCachedFiles(Folders::data()))
    if (!Files::folderExists(path)) Files::remove(path);
}

void GameSnapshotController::ClearSavedData() {
  SavedData::Clear();
  ClearCachedFiles();
  Tell("Saved data resetted", Message::Type::Success);
}

void GameSnapshotController::PlayOnWithNewFolder() {
  const StartsAnew afterwards;
  const auto data = Folders::data(), restored = NewFolder();
  // Deletes the present files, so NewFolder has to be complete by now.
  ClearSavedData();
  for (auto& path : GetCachedFiles(restored)) {
    // For example, "game_snapshots_new/saves/a" moves to "saves/a". The emptied folders stay
    // behind until DropNewFolder removes them.
    const auto place = Files::join(data, Below(restored, path));
    if (Files::folderExists(path))
      Files::createFolder(place);
    else
      Files::move(path, place);
  }
  DropNewFolder();
}

}  // namespace nibbets
