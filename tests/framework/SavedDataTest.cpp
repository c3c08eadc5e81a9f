#include "framework/SavedData.h"

#include <sys/wait.h>
#include <unistd.h>

#include "engine/core/Tasks.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/platform/TextStore.h"
#include "engine/sdk/firebase/SimulatedFirebase.h"
#include "engine/testkit/GameTest.h"
#include "engine/text/Culture.h"
#include "framework/SavedDataFile.h"

using namespace nibbets;

class SavedDataTest : public GameTest {
 protected:
  std::string path(const char* name) { return Files::join(Folders::data(), name); }
  std::string mainFile() { return path(SavedDataFile::SAVED_DATA_FILE); }
  void startAgain() {
    drainTasks();
    SavedData::Init();
    drainTasks();
  }
};

TEST_F(SavedDataTest, AFirstLaunchMakesAPlayerAndWritesAtOnce) {
  settings().version = "1.2.3";
  startAgain();
  EXPECT_TRUE(*SavedData::first_run);
  EXPECT_EQ(*SavedData::session_num, 1);
  EXPECT_EQ(SavedData::player_id->size(), 16u);
  EXPECT_EQ(SavedData::player_id->find_first_not_of("0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ"), std::string::npos);
  EXPECT_EQ(preferences().get("PlayerPref_has_backup"), "1");
  EXPECT_TRUE(Files::exists(mainFile()));
  EXPECT_TRUE(Files::exists(path(SavedDataFile::SAVED_DATA_FILE_TEMP)));
  EXPECT_FALSE(Files::exists(path(SavedDataFile::SAVED_DATA_FILE_BACKUP)));
  const auto player = *SavedData::player_id;
  startAgain();
  EXPECT_FALSE(*SavedData::first_run);
  EXPECT_EQ(*SavedData::session_num, 2);
  EXPECT_EQ(*SavedData::player_id, player);
  EXPECT_EQ(SavedData::GetInt("last_launch_version_code"), 1002003);
}

TEST_F(SavedDataTest, TheFileHasItsExactTextAndLength) {
  auto text = SavedDataFile::GenerateJSON({{"a", "1"}, {"b", R"({"x":"y"})"}});
  EXPECT_EQ(text, "{\n\t\"pairs\":[\n\t\t{\n\t\t\t\"k\":\"a\",\n\t\t\t\"v\":\"1\"\n\t\t},\n\t\t{\n\t\t\t\"k\":\"b\",\n\t\t\t\"v\":\"{\\\"x\\\":\\\"y\\\"}\"\n\t\t}\n\t]\n}");
  const auto bare = text.size();
  SavedDataFile::AddPadding(text);
  EXPECT_EQ(text.size(), 100'000u);
  EXPECT_EQ(text[bare], '\n');
  EXPECT_EQ(text.find_first_not_of(' ', bare + 1), std::string::npos);
}

TEST_F(SavedDataTest, EveryTextComesBackFromTheFile) {
  const std::string texts[] = {"plain", "", "0,5", "1|2;3", "a \"quote\"", "back\\slash", "line\nbreak\ttab", "ä€😀", "{not json", "\\\"", "{\"a\":\"say \\\"hi\\\"\"}"};
  startAgain();
  int number = 0;
  for (auto& text : texts) {
    SavedData::SetString("text " + std::to_string(number), text);
    SavedData::SetJSON("json " + std::to_string(number++), text);
  }
  SavedData::SetString("odd \"key\"\n", "x");
  SavedData::Save();
  drainTasks();
  preferences().removeAll();
  startAgain();
  number = 0;
  for (auto& text : texts) {
    if (!text.starts_with("{")) EXPECT_EQ(SavedData::GetString("text " + std::to_string(number)), text);
    if (text != "\\\"") EXPECT_EQ(SavedData::GetJSON("json " + std::to_string(number)), text) << text;
    ++number;
  }
  EXPECT_EQ(SavedData::GetString("odd \"key\"\n"), "x");
}

TEST_F(SavedDataTest, ADamagedFileIsReplacedByTheNextGoodOne) {
  auto& analytics = Firebase::use<SimulatedFirebase>();
  startAgain();
  SavedData::SetInt("stars", 7);
  SavedData::Save();
  drainTasks();
  SavedData::SetInt("stars", 8);
  SavedData::Save();
  drainTasks();
  for (const std::string& damage : std::vector<std::string>{"", "{", "{\"pairs\":[{\"k\"", "<html>", std::string("\0\0\0", 3), R"({"hello": [1]})", "[]"}) {
    Files::write(mainFile(), damage);
    preferences().removeAll();
    startAgain();
    EXPECT_EQ(SavedData::GetInt("stars"), 7) << damage;
    SavedData::Save();
    drainTasks();
  }
  for (auto* name : {SavedDataFile::SAVED_DATA_FILE, SavedDataFile::SAVED_DATA_FILE_TEMP, SavedDataFile::SAVED_DATA_FILE_BACKUP})
    if (Files::exists(path(name))) Files::remove(path(name));
  startAgain();
  EXPECT_EQ(SavedData::GetInt("stars"), 7);
  EXPECT_EQ(analytics.calls().back(), R"(logEvent("saved_data_recovered", {"error_cause":"file_does_not_exist"}))");
}

TEST_F(SavedDataTest, ADamagedReservedNumberDoesNotStopTheStart) {
  startAgain();
  expectError("\"session_num\" is damaged");
  SavedData::SetString("session_num", "many");
  EXPECT_THROW(SavedData::GetInt("session_num"), std::exception);
  auto text = Files::readText(mainFile());
  text.replace(text.find("\"v\":\"1\"", text.find("session_num")), 7, "\"v\":\"x\"");
  Files::write(mainFile(), text);
  startAgain();
  EXPECT_EQ(*SavedData::session_num, 1);
}

TEST_F(SavedDataTest, NumbersAreReadWhateverCultureWroteThem) {
  startAgain();
  Culture::setDevice("de");
  SavedData::SetDouble("volume", 0.5);
  EXPECT_EQ(SavedData::GetString("volume"), "0,5");
  Culture::setDevice("en");
  EXPECT_EQ(SavedData::GetDouble("volume"), 0.5);
  SavedData::SetDouble("volume", static_cast<double>(0.35f));
  EXPECT_EQ(SavedData::GetString("volume"), "0.349999994039536");
}

TEST_F(SavedDataTest, ManyChangesMakeOneSaveASecondAfterTheFirst) {
  startAgain();
  const auto before = Files::modified(mainFile());
  auto text = [&] {
    drainTasks();
    return Files::readText(mainFile());
  };
  for (int i = 0; i < 10; ++i) {
    SavedData::SetInt("stars", i);
    frame(0.05);
    SavedData::Update();
  }
  EXPECT_EQ(text().find("stars"), std::string::npos);
  for (int i = 0; i < 11; ++i) {
    frame(0.05);
    SavedData::Update();
  }
  EXPECT_NE(text().find("stars"), std::string::npos);
  EXPECT_GE(Files::modified(mainFile()), before);
}

TEST_F(SavedDataTest, GivenPairsMustHoldTheReservedKeys) {
  startAgain();
  expectError("Failed parsing save parameters");
  expectError("Failed saving data.");
  EXPECT_FALSE(SavedData::Save({{"player_id", "x"}}));
}

// A child process saves one number after the other and is killed at a random moment: whatever it had reported as saved
// must be there.
TEST_F(SavedDataTest, AKillAtAnyMomentLosesNoCompletedSave) {
  startAgain();
  endGame();
  const auto data = folder.path + "/killed";
  Files::createFolder(data);
  for (int round = 0; round < 40; ++round) {
    int pipe[2];
    ASSERT_EQ(::pipe(pipe), 0);
    const pid_t child = fork();
    if (child == 0) {
      for (int number = 0;; ++number) {
        SavedDataFile::Pairs pairs{{"number", std::to_string(number)}};
        auto text = SavedDataFile::GenerateJSON(pairs);
        SavedDataFile::WriteNow(data, text);
        if (::write(pipe[1], &number, sizeof number) < 0) _exit(1);
      }
    }
    ::usleep(static_cast<unsigned>(2000 + round * 377 % 9000));
    ::kill(child, SIGKILL);
    ::waitpid(child, nullptr, 0);
    ::close(pipe[1]);
    int last = -1;
    while (::read(pipe[0], &last, sizeof last) == sizeof last) {}
    ::close(pipe[0]);
    const auto pairs = SavedDataFile::GetSavedData(data);
    if (last >= 0) {
      ASSERT_FALSE(pairs.empty());
      EXPECT_GE(std::stoi(pairs[0].second), last);
    }
  }
}
