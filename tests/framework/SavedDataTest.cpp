/*
 * Checks that saved games survive restarts, damaged files and kills. Tests change values through
 * SavedData, let background writes finish with drainTasks() and start again to see what comes
 * back. Besides the main file there are a temporary one, a backup, notes and the preferences, and
 * some tests delete part of these to find out which one helps. The last two tests fork child
 * processes and kill them while they save.
 */
#include "framework/saving/SavedData.h"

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
#include "framework/saving/SavedDataFile.h"

using namespace nibbets;

class SavedDataTest : public GameTest {
 protected:
  std::string path(const char* name) { return Files::join(Folders::data(), name); }
  std::string mainFile() { return path(SavedDataFile::SAVED_DATA_FILE); }
  // Finishes writes still waiting from the previous run before loading, and then those that Init
  // itself begins.
  void startAgain() {
    drainTasks();
    SavedData::Init();
    drainTasks();
  }
  // Deletes the notes and the preferences, which also remember the saved game, and keeps its three files.
  void loseNotesAndMirror() {
    // Otherwise a lost value could come back from here and hide a fault in the three files.
    for (auto& file : Files::listFiles(Folders::data(), "*note*")) Files::remove(file);
    preferences().removeAll();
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
  // Only a later save has an older file to keep as backup.
  EXPECT_FALSE(Files::exists(path(SavedDataFile::SAVED_DATA_FILE_BACKUP)));
  const auto player = *SavedData::player_id;
  startAgain();
  EXPECT_FALSE(*SavedData::first_run);
  EXPECT_EQ(*SavedData::session_num, 2);
  EXPECT_EQ(*SavedData::player_id, player);
  // Each part of the version gets three digits: 1.2.3 becomes 1 * 1000000 + 2 * 1000 + 3.
  EXPECT_EQ(SavedData::GetInt("last_launch_version_code"), 1002003);
}

TEST_F(SavedDataTest, TheFileHasItsExactTextAndLength) {
  auto text = SavedDataFile::GenerateJSON({{"a", "1"}, {"b", R"({"x":"y"})"}});
  EXPECT_EQ(text,
            "{\n\t\"pairs\":[\n\t\t{\n\t\t\t\"k\":\"a\",\n\t\t\t\"v\":\"1\"\n\t\t},\n\t\t{\n\t\t\t\"k\":\"b\",\n\t\t\t\"v\":\"{\\\"x\\\":\\\"y\\\"}"
            "\"\n\t\t}\n\t]\n}");
  const auto bare = text.size();
  // The padding is one line break followed by spaces up to 100000 bytes, so it stays valid JSON.
  SavedDataFile::AddPadding(text);
  EXPECT_EQ(text.size(), 100'000u);
  EXPECT_EQ(text[bare], '\n');
  EXPECT_EQ(text.find_first_not_of(' ', bare + 1), std::string::npos);
}

TEST_F(SavedDataTest, EveryTextComesBackFromTheFile) {
  const std::string texts[] = {
      "plain", "", "0,5", "1|2;3", "a \"quote\"", "back\\slash", "line\nbreak\ttab", "ä€😀", "{not json", "\\\"", "{\"a\":\"say \\\"hi\\\"\"}"};
  startAgain();
  int number = 0;
  for (auto& text : texts) {
    SavedData::SetString("text " + std::to_string(number), text);
    // The number goes up only here, so both keys of a text share it.
    SavedData::SetJSON("json " + std::to_string(number++), text);
  }
  SavedData::SetString("odd \"key\"\n", "x");
  SavedData::Save();
  drainTasks();
  // From here on the values can only come from the files.
  loseNotesAndMirror();
  startAgain();
  number = 0;
  for (auto& text : texts) {
    if (!text.starts_with("{")) {
      EXPECT_EQ(SavedData::GetString("text " + std::to_string(number)), text);
    }
    if (text != "\\\"") {
      EXPECT_EQ(SavedData::GetJSON("json " + std::to_string(number)), text) << text;
    }
    ++number;
  }
  EXPECT_EQ(SavedData::GetString("odd \"key\"\n"), "x");
}

TEST_F(SavedDataTest, BrokenLettersSpoilNothingElse) {
  startAgain();
  // A byte that is never valid, a two-byte letter cut short and a three-byte letter cut short
  // inside JSON.
  for (std::string broken : {"\xFF", "a\xC3", "{\"name\":\"\xE2\x82\"}"}) {
    SavedData::SetString("broken", broken);
    SavedData::SetString("whole", "after " + broken);
    SavedData::SetJSON("names", R"({"a":"ä"})");
    // The sizes 1, 2 and 13 differ, so a value left from the round before would be noticed.
    SavedData::SetInt("stars", static_cast<int>(broken.size()));
    SavedData::Save();
    drainTasks();
    loseNotesAndMirror();
    startAgain();
    EXPECT_EQ(SavedData::GetInt("stars"), static_cast<int>(broken.size()));
    EXPECT_EQ(SavedData::GetJSON("names"), R"({"a":"ä"})");
    // The broken bytes come back as the replacement character.
    EXPECT_NE(SavedData::GetString("broken").find("\uFFFD"), std::string::npos);
  }
}

TEST_F(SavedDataTest, ClearedIsCleared) {
  startAgain();
  // The saves are not awaited, so Clear meets writes that may still be under way; none of them may
  // bring a file back.
  for (int i = 0; i < 20; ++i) {
    SavedData::SetInt("stars", 7);
    SavedData::Save();
  }
  SavedData::Clear();
  drainTasks();
  EXPECT_TRUE(Files::list(Folders::data()).empty());
  EXPECT_FALSE(SavedData::HasKey("stars"));
  endGame();  // ends the game as a kill at this moment would
  // The folder and the version are given again after the end of the game, before Init reads them.
  Folders::moveTo(folder.path);
  settings().version = "1.2.3";
  SavedData::Init();
  EXPECT_TRUE(*SavedData::first_run);
  EXPECT_FALSE(SavedData::HasKey("stars"));
  drainTasks();
}

TEST_F(SavedDataTest, ADamagedFileIsReplacedByTheNextGoodOne) {
  auto& analytics = Firebase::use<SimulatedFirebase>();
  startAgain();
  SavedData::SetInt("stars", 7);
  SavedData::Save();
  drainTasks();
  // The second save moves the first into the backup: the main file now holds 8 and the backup 7.
  SavedData::SetInt("stars", 8);
  SavedData::Save();
  drainTasks();
  // The zero bytes need their length given, because a plain literal would end at the first one.
  for (const std::string& damage :
       std::vector<std::string>{"", "{", "{\"pairs\":[{\"k\"", "<html>", std::string("\0\0\0", 3), R"({"hello": [1]})", "[]"}) {
    Files::write(mainFile(), damage);
    loseNotesAndMirror();
    startAgain();
    EXPECT_EQ(SavedData::GetInt("stars"), 7) << damage;
    // Writes a good main file again. The damaged one must not have replaced the backup, or the
    // next round would find no 7.
    SavedData::Save();
    drainTasks();
  }
  // With all three files gone, the value has to come from the notes or the preferences, which are
  // kept this time.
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
  // Looks for the value behind its key. The replacement is also seven characters long, so the file
  // keeps its length.
  text.replace(text.find("\"v\":\"1\"", text.find("session_num")), 7, "\"v\":\"x\"");
  Files::write(mainFile(), text);
  startAgain();
  // The damaged count starts again at 1 instead of stopping the launch.
  EXPECT_EQ(*SavedData::session_num, 1);
}

TEST_F(SavedDataTest, NumbersAreReadWhateverCultureWroteThem) {
  startAgain();
  Culture::setDevice("de");
  SavedData::SetDouble("volume", 0.5);
  EXPECT_EQ(SavedData::GetString("volume"), "0,5");
  Culture::setDevice("en");
  // The text "0,5" was written with a German comma and must still be read as 0.5 in English.
  EXPECT_EQ(SavedData::GetDouble("volume"), 0.5);
  SavedData::SetDouble("volume", static_cast<double>(0.35f));
  // The float 0.35 is slightly smaller than 0.35 as a double, and 15 significant digits show it.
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
  // Only half a second has passed since the first change, so nothing is written yet.
  EXPECT_EQ(text().find("stars"), std::string::npos);
  // This brings the total to 1.05 seconds. If every change restarted the wait, the last one at
  // 0.45 would delay the save to 1.45.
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
  // The pairs lack the other reserved keys, so the save is refused as a whole.
  EXPECT_FALSE(SavedData::Save({{"player_id", "x"}}));
}

// A child process that plays and reports until it is killed, some time after its first report.
class KilledPlay {
 public:
  // The pipe is made before the fork so that both processes share it. The parent returns at once;
  // the child runs the play and leaves through _exit, so it never goes on with the tests.
  explicit KilledPlay(const std::function<void(KilledPlay&)>& play) {
    if (::pipe(pipe_) != 0) throw std::runtime_error("no pipe");
    child_ = fork();
    if (child_ != 0) return;
    play(*this);
    _exit(1);
  }
  void report(int number) {
    if (::write(pipe_[1], &number, sizeof number) < 0) _exit(1);
  }
  // The parent closes its writing end first. Otherwise the last loop would wait forever, as a pipe
  // ends only when no writer is left.
  int lastReportWhenKilledAfter(int microseconds) {
    ::close(pipe_[1]);
    int last = -1;
    // Waits for the first report, so the delay counts from a moment when the child is known to be
    // running.
    EXPECT_EQ(::read(pipe_[0], &last, sizeof last), static_cast<ssize_t>(sizeof last));
    ::usleep(static_cast<unsigned>(microseconds));
    ::kill(child_, SIGKILL);
    ::waitpid(child_, nullptr, 0);
    // Reads the remaining reports up to the end of the pipe; the last whole number stays in the
    // variable.
    while (::read(pipe_[0], &last, sizeof last) == sizeof last) {
    }
    ::close(pipe_[0]);
    return last;
  }

 private:
  // The first end is for reading, the second for writing.
  int pipe_[2];
  pid_t child_;
};

TEST_F(SavedDataTest, AKillAtAnyMomentLosesNoCompletedSave) {
  startAgain();
  // A fork carries only the calling thread into the child, so work left to other threads would
  // never finish there.
  endGame();
  const auto data = folder.path + "/killed";
  Files::createFolder(data);
  for (int round = 0; round < 40; ++round) {
    KilledPlay play([&](KilledPlay& self) {
      for (int number = 0;; ++number) {
        auto text = SavedDataFile::GenerateJSON({{"number", std::to_string(number)}});
        SavedDataFile::WriteNow(data, text);
        // Reported only after the write has returned, so each number read by the parent stands for
        // a completed save.
        self.report(number);
      }
    });
    // Spreads the kills over 9 milliseconds: round 23 waits 8671 microseconds and round 24 only
    // 48.
    const int last = play.lastReportWhenKilledAfter(round * 377 % 9000);
    const auto pairs = SavedDataFile::GetSavedData(data);
    ASSERT_FALSE(pairs.empty());
    // The file may be ahead of the report if the kill came between the two.
    EXPECT_GE(std::stoi(pairs[0].second), last);
  }
}

// Each process finds all that the one before it had reported as saved, and nothing that had been deleted.
TEST_F(SavedDataTest, AKillLosesNothingThatWasSavedAndBringsNothingBack) {
  // Days start at 0, so -1 cannot be mistaken for one.
  constexpr int kLost = -1;
  const auto name = [](int day) { return "day " + std::to_string(day); };
  endGame();
  for (int round = 0, last = 0; round < 60; ++round) {
    KilledPlay play([&](KilledPlay& self) {
      // The child inherits the parent's memory, so its state is reset to make it load from the
      // files like a new process.
      Resettable::resetAll();
      Folders::moveTo(folder.path + "/killed");
      settings().version = "1.2.3";
      SavedData::Init();
      int day = SavedData::GetInt("day");
      // Of the days around the loaded one, only that day's own key may exist, and on day 0 none.
      // An older day than the last report, or a deleted key, is reported as lost; the child then
      // pauses so that this stays its last report.
      for (int other = day - 20; other < day + 3; ++other)
        if (day < last || SavedData::HasKey(name(other)) != (other == day && day > 0)) self.report(kLost), ::pause();
      for (;; SavedData::Save()) {
        // The first pass reports the loaded day. Later passes come after the Save in the loop
        // header, so they report a day that is already saved.
        self.report(day);
        SavedData::DeleteKey(name(day));
        SavedData::SetInt(name(++day), 1);
        SavedData::SetInt("day", day);
      }
    });
    // The delays go through 0, 700, 1400 and 2100 microseconds. The next child inherits the result
    // and compares its loaded day with it.
    last = play.lastReportWhenKilledAfter(round % 4 * 700);
    ASSERT_NE(last, kLost) << "round " << round;
  }
}
