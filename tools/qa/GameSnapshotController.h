#pragma once

#include "engine/core/Async.h"
#include "framework/Prelude.h"
#include "tools/qa/GameSnapshot.h"
#include "tools/qa/SnapshotResponses.h"

namespace nibbets {

// Saves whole states of the game for testers: a copy of the game's files, in a folder on the device or on the testers'
// server. Loading a snapshot or resetting the saved data restarts the game. Results are reported by events. After an
// interruption there is always one complete snapshot, the old or the new one.
class GameSnapshotController {
 public:
  struct Message {
    enum class Type { Info = 0, Success = 1, Warning = 2, Error = 3 };
    std::string text;
    Type type = Type::Info;
    static glm::vec4 GetTextColor(Type type);
  };
  using Snapshots = std::vector<GameSnapshot>;

  static inline StaticEvent<> FailedCommunicatingWithServerEvent;
  static inline StaticEvent<Message> NotAuthenticatedActionEvent;
  static inline StaticEvent<Message> MessageEvent;
  static inline StaticEvent<GameSnapshot> OnSnapshotDeletedEvent;

  static constexpr const char* FOLDER_NAME_GAME_SNAPSHOTS = "game_snapshots";
  static std::string snapshots_folder_path();
  static bool CanBeNamed(const std::string& name);

  static void CreateSnapshot(const std::string& name, SnapshotStorageType type);
  static void Load(const GameSnapshot& snapshot);
  static void RemoveSnapshot(const GameSnapshot& snapshot);
  static Async<Snapshots> GetSnapshots(SnapshotStorageType type);
  static void ResetSavedData();

  static void CreateSnapshotLocal(const std::string& name);
  static void LoadLocal(const GameSnapshot& snapshot);
  static void RemoveSnapshotLocal(const GameSnapshot& snapshot);
  static Snapshots GetLocalSnapshots();
  static std::optional<GameSnapshot> GetLocalSnapshot(const std::string& name);

  // The server requires a login, once in each run of the program.
  static bool HasSessionToken() { return !session_token->empty(); }
  static Async<std::optional<LoginResponse>> Authenticate(std::string login_username, std::string login_password);
  static Async<std::optional<LoginResponse>> GetSessionToken(std::string login_username, std::string login_password);
  static Async<Snapshots> GetOnlineSnapshots();
  static Async<> CreateSnapshotOnline(std::string name);
  static Async<> LoadOnline(GameSnapshot snapshot);
  static Async<> RemoveSnapshotOnline(GameSnapshot snapshot);

 private:
  static void Tell(const std::string& text, Message::Type type) { MessageEvent({text, type}); }
  static void TellNotAuthenticated();
  static void TellRefusal(const std::string& status, const std::string& failed, const std::string& unhandled);
  static void Unpack(const GameSnapshot& snapshot, const std::string& archive);

  static std::string NewFolder();
  static void DropNewFolder();
  static bool IsKept(const std::string& path);
  static std::vector<std::string> GetCachedFiles(const std::string& root);
  static void CopyCachedFiles(const std::string& from, const std::string& to);
  static void RemoveEmptyDirectories(const std::string& root);
  static void ClearCachedFiles();
  static void ClearSavedData();
  static void PlayOnWithNewFolder();

  static inline Static<std::string> session_token;
};

}  // namespace nibbets
