#pragma once

#include <filesystem>
#include <memory>

#include "engine/core/Tasks.h"
#include "engine/data/Content.h"
#include "engine/platform/Folders.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/platform/Settings.h"
#include "engine/platform/TextStore.h"
#include "engine/sdk/ironsource/SimulatedIronSource.h"
#include "engine/testkit/GameTest.h"
#include "framework/saving/SavedData.h"
#include "game/Game.h"
#include "game/house/HouseCreatures.h"

namespace nibbets {

// Plays the real game again and again with the same saved files, as a player does over days. Between two sittings the
// whole process is gone: closed properly, or killed with what was on the disk at that moment.
class Sittings : public testing::Test {
 protected:
  class Sitting : public SteppedGame {
   public:
    // Pauses the game as another application does that comes to the front.
    void putAway() { Engine::setPaused(true, "another application"); }
  };

  Sittings() {
    std::filesystem::create_directories(disk.path);
    clock = 1'700'000'000'000;
  }
  ~Sittings() override { sitting.reset(); }

  Sitting& game() { return *sitting; }

  // Starts the game with the saved files. `change` may alter them before the game reads them.
  void begin(const std::string& scene, const std::function<void()>& change = {}) {
    sitting = std::make_unique<Sitting>();
    sitting->deviceMilliseconds = clock;
    told.clear();
    Log::listen([this](const LogRecord& record) {
      if (record.type != LogType::Log) told.push_back(record.text);
      const bool isExpected = !expectedError.empty() && record.text.find(expectedError) != std::string::npos;
      if (record.type != LogType::Log && record.type != LogType::Warning && !isExpected)
        ADD_FAILURE() << "in the log: " << record.text << " " << record.stackTrace;
    });
    copy(disk.path, sitting->folder.path);
    preferences().remove("android_persistentDataPath");  // each sitting has a new folder, while a real game always finds the same one
    Content::setFolder(projectFolder() + "/content");
    // Replaces the largest pictures, which no test looks at here: drawing them takes most of the start.
    std::vector<std::string> large{"house/shop", "start/background"};
    for (auto& pattern : std::filesystem::directory_iterator(Content::folder() + "/patterns"))
      large.push_back("patterns/" + pattern.path().stem().string());
    for (auto& picture : large)
      Content::put(picture + ".svg",
                   R"(<svg xmlns="http://www.w3.org/2000/svg" width="24" height="18"><rect width="24" height="18" fill="#FFFFFF"/></svg>)");
    settings().read(projectFolder() + "/content/settings.json");
    IronSource::use<SimulatedIronSource>().script = AdScript::Completed;
    if (surroundings) surroundings();
    if (isFirst) {  // a player whose first egg has hatched
      SavedData::Init();
      SavedData::SetInt(HouseCreatures::FIRST_TIME_PLAYING_STRING, 0);
      SavedData::Save();
      isFirst = false;
    }
    if (change) {
      SavedData::Init();
      change();
      SavedData::Save();
    }
    startGame(scene);
    sitting->runUntil([] { return static_cast<bool>(HouseCreatures::Instance); }, 10);
    sitting->frame();
  }
  void close() {
    clock = sitting->deviceMilliseconds;
    sitting->endGame();
    copy(sitting->folder.path, disk.path);
    sitting.reset();
  }
  void kill() {
    drainTasks();  // lets the writes that have begun reach the disk
    clock = sitting->deviceMilliseconds;
    copy(sitting->folder.path, disk.path);
    sitting.reset();
  }
  // Ends the game without keeping its files, as if it had never run.
  void forget() { sitting.reset(); }
  void pass(int seconds) { clock += seconds * 1000LL; }

  TemporaryFolder disk;
  std::function<void()> surroundings;  // sets up the services that each sitting finds
  std::string expectedError;
  std::vector<std::string> told;  // the warnings and errors of this sitting
  bool isFirst = true;            // the first `begin` saves that the first egg has hatched; set this to false for a new player

 private:
  static void copy(const std::string& from, const std::string& to) {
    std::filesystem::remove_all(to);
    std::filesystem::copy(from, to, std::filesystem::copy_options::recursive);
  }

  std::unique_ptr<Sitting> sitting;
  std::int64_t clock = 0;
};

}  // namespace nibbets
