/*
 * Checks saving, loading, resetting and deleting snapshots of the game's data, first on disk and
 * then through a web server whose answers are made up here. The fixture turns the controller's
 * events into notes, so a test acts, takes the notes and then looks at the files or saved values.
 * Loading and resetting finish only with a new start, so tests call `startAnew` before they judge
 * the result. One test plays in a second process that gets killed, to show that no half-written
 * snapshot is left. The online tests add a log-in, which must come before other requests, and let
 * time run so that answers arrive.
 */
#include "tools/qa/GameSnapshotController.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>

#include "engine/core/Tasks.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"
#include "framework/saving/SavedData.h"
#include "framework/saving/SavedDataFile.h"
#include "tools/qa/ZipUtils.h"

using namespace nibbets;
using Controller = GameSnapshotController;
using Texts = std::vector<std::string>;

class SnapshotsTest : public GameTest {
 protected:
  // Messages, refusals, lost connections and deletions go into one list of notes, so a test can
  // compare their texts and their order. `SavedData::Init` is called here for the first start and
  // set as `start` for later ones.
  SnapshotsTest() {
    prepare([this] {
      Controller::MessageEvent.add([this](auto& message) { note(message.text); });
      Controller::NotAuthenticatedActionEvent.add([this](auto& message) { note(message.text); });
      Controller::FailedCommunicatingWithServerEvent.add([this] { note("no server"); });
      Controller::OnSnapshotDeletedEvent.add([this](auto& snapshot) { note("deleted " + snapshot.name); });
    });
    SteppedGame::start = [] { SavedData::Init(); };
    SavedData::Init();
  }
  static std::string file(const std::string& name) { return Files::join(Folders::data(), name); }
  // Creates the folder first, so names with several parts such as "a cache/b/c" work in an empty
  // data folder.
  static void write(const std::string& name, const std::string& text) {
    Files::createFolder(Files::folderOf(file(name)));
    Files::write(file(name), text);
  }
  static Texts names() {
    Texts names;
    for (auto& snapshot : Controller::GetLocalSnapshots()) names.push_back(snapshot.name);
    return names;
  }
  // Paths come back relative to `folder`; the extra 1 drops the slash. With the folder
  // "/d/CraftedItems", "/d/CraftedItems/one.png" becomes "one.png". This lets listings of
  // different folders be compared.
  static Texts filesIn(const std::string& folder) {
    Texts files;
    for (auto& path : Files::listFiles(folder, "*", Files::Depth::Recursive)) files.push_back(path.substr(folder.size() + 1));
    return files;
  }
  // Waits for the new start, which leaves testers a second to read the notice.
  void startAnew() { run(1.1); }
};

// Three kinds of files are in play: pictures, which a snapshot restores, the config, which keeps
// its newer text, and cache files, which are left out.
TEST_F(SnapshotsTest, TheGameComesBackAsItWas) {
  SavedData::SetInt("stars", 7);
  write("CraftedItems/one.png", "first");
  write("app_config.json", "as it was");
  write("cache/picture", "can be made again");
  write("a cache/b/c", "too");
  const auto player = *SavedData::player_id;
  Controller::CreateSnapshot("before the picnic", SnapshotStorageType::Local);
  EXPECT_EQ(takeNotes(), Texts());
  const auto snapshot = Controller::GetLocalSnapshot("before the picnic");
  ASSERT_TRUE(snapshot);
  // The recursive list must hold just this one folder. It shows that "cache" and "a cache/b" were
  // not copied, not even as empty folders.
  EXPECT_EQ(Files::listFolders(snapshot->path, "*", Files::Depth::Recursive), Texts{snapshot->path + "/CraftedItems"});

  // Both kinds of change must be undone: a value that differs from the snapshot, and a key that
  // the snapshot does not have.
  SavedData::SetInt("stars", 1);
  SavedData::SetInt("new", 1);
  write("CraftedItems/two.png", "second");
  write("app_config.json", "newer");
  Controller::Load(*snapshot);
  EXPECT_EQ(takeNotes(), (Texts{"Saved data resetted", "Loaded 'before the picnic'"}));
  SavedData::SetInt("stars", 99);  // the old game goes on until the new start
  // This save and the picture below come after the load but before the new start. If the snapshot
  // were put in place only once, at the call of `Load`, they would overwrite it or mix with it.
  SavedData::Save();
  write("CraftedItems/late.png", "too late");
  startAnew();

  // The second pass reads the saved data again after five seconds of play and all pending tasks.
  // It would fail if the restored values lived only in memory, or if late work changed the files.
  for (int start = 0; start < 2; ++start) {
    EXPECT_EQ(SavedData::GetInt("stars"), 7);
    EXPECT_FALSE(SavedData::HasKey("new"));
    EXPECT_EQ(*SavedData::player_id, player);
    EXPECT_EQ(filesIn(file("CraftedItems")), Texts{"one.png"});
    EXPECT_EQ(Files::read(file("app_config.json")), "newer");
    EXPECT_EQ(names(), Texts{"before the picnic"});
    run(5);
    drainTasks();
    SavedData::Init();
  }
}

TEST_F(SnapshotsTest, AResetMakesANewPlayerAndKeepsTheSnapshots) {
  SavedData::SetInt("stars", 7);
  write("CraftedItems/one.png", "first");
  const auto player = *SavedData::player_id;
  Controller::CreateSnapshotLocal("a");
  Controller::ResetSavedData();
  // The values are gone at once, before the new start; the checks below repeat this after it.
  EXPECT_EQ(SavedData::GetInt("stars"), 0);
  startAnew();
  EXPECT_TRUE(*SavedData::first_run);
  EXPECT_NE(*SavedData::player_id, player);
  EXPECT_EQ(SavedData::GetInt("stars"), 0);
  EXPECT_TRUE(filesIn(file("CraftedItems")).empty());
  EXPECT_EQ(names(), Texts{"a"});
}

// Snapshots leave out files such as `cache`. A folder of that name above the data folder must not count.
TEST_F(SnapshotsTest, TheDataFolderMayLieAnywhere) {
  // Both "app_config" and "cache" are names that matter inside the data folder. Matching them
  // against the full path would leave out every file here, so the snapshot would be empty and the
  // reset would delete nothing.
  Folders::moveTo(folder / "app_config/cache/game");
  write("CraftedItems/one.png", "first");
  Controller::CreateSnapshotLocal("a");
  const auto kept = filesIn(Controller::GetLocalSnapshot("a")->path);
  EXPECT_TRUE(std::ranges::count(kept, "CraftedItems/one.png"));
  Controller::ResetSavedData();
  startAnew();
  EXPECT_FALSE(Files::exists(file("CraftedItems/one.png")));
}

TEST_F(SnapshotsTest, ASecondOneOfTheSameNameReplacesTheFirst) {
  write("old.txt", "old");
  Controller::CreateSnapshotLocal("a");
  // Without this, "old.txt" would rightly be in the second snapshot too, and the test could not
  // tell replacing from merging.
  Files::remove(file("old.txt"));
  write("new.txt", "new");
  Controller::CreateSnapshotLocal("a");
  const auto files = filesIn(Controller::GetLocalSnapshot("a")->path);
  EXPECT_TRUE(std::ranges::count(files, "new.txt"));
  EXPECT_FALSE(std::ranges::count(files, "old.txt"));
  // The underscore in the pattern keeps the folder "game_snapshots" itself from matching. A match
  // would be a working folder left over from the replacement.
  EXPECT_TRUE(Files::listFolders(Folders::data(), "game_snapshots_*").empty());

  // A broken link stands for anything that may go wrong while copying.
  std::filesystem::create_symlink(file("nowhere"), file("broken"));
  expectError("Failed creating 'a'");
  Controller::CreateSnapshotLocal("a");
  EXPECT_EQ(takeNotes(), Texts{"Failed creating snapshot. Check console for details."});
  // The failed attempt must leave the second snapshot as it was, so the old one may not be removed
  // before the new copy is complete.
  EXPECT_EQ(filesIn(Controller::GetLocalSnapshot("a")->path), files);
}

TEST_F(SnapshotsTest, WildNamesTouchNothing) {
  write("mine.txt", "mine");
  Controller::CreateSnapshotLocal("a");
  // Lists the whole data folder, including the snapshot "a", so a bad name that damages the game's
  // files or other snapshots shows up below.
  const auto before = filesIn(Folders::data());
  expectError("Failed creating");
  // These names mean a folder itself or its parent, contain a separator of either kind, or are
  // blank. The spaces around ".." check that padding does not get it through.
  for (const std::string name : {".", "..", " .. ", "a/b", "../a", "a\\b", "  ", "\n"}) {
    EXPECT_FALSE(Controller::CanBeNamed(name)) << name;
    Controller::CreateSnapshotLocal(name);
    EXPECT_EQ(takeNotes(), Texts{"Failed creating snapshot. Check console for details."}) << name;
    EXPECT_FALSE(Controller::GetLocalSnapshot(name)) << name;
  }
  // File systems commonly allow 255 bytes for one name, so this fails although it has no forbidden
  // character.
  Controller::CreateSnapshotLocal(std::string(300, 'x'));
  EXPECT_EQ(takeNotes(), Texts{"Failed creating snapshot. Check console for details."});
  // An empty name takes a path of its own: it is logged as a warning instead of an error.
  Controller::CreateSnapshotLocal("");
  EXPECT_EQ(logged(LogType::Warning, "Empty game snapshot name provided"), 1);
  EXPECT_EQ(filesIn(Folders::data()), before);

  // Quotes, angle brackets, colons and wildcards are allowed, and the name must come back
  // unchanged from the list.
  const std::string quoted = "it's a \"day\" of <b>sun: *?";
  Controller::CreateSnapshotLocal(quoted);
  EXPECT_EQ(names(), (Texts{"a", quoted}));
}

TEST_F(SnapshotsTest, RemovingTellsHowItWent) {
  Controller::CreateSnapshotLocal("a");
  // A copy, which can still be passed on after the snapshot's folder is gone. The second removal
  // and the load below depend on that.
  const auto snapshot = *Controller::GetLocalSnapshot("a");
  Controller::RemoveSnapshot(snapshot);
  Controller::RemoveSnapshot(snapshot);
  EXPECT_EQ(takeNotes(), (Texts{"deleted a", "Failed removing snapshot directory. Check console for details."}));
  SavedData::SetInt("stars", 3);
  Controller::Load(snapshot);
  EXPECT_EQ(takeNotes(), Texts{"Failed loading 'a' snapshot. Path doesn't exist."});
  // Lets the time of a new start pass, to show that the failed load has neither reset the game nor
  // planned to.
  startAnew();
  EXPECT_EQ(SavedData::GetInt("stars"), 3);
}

// Plays for ever: saves each day under two names and loads it again. All files of a day hold its number. The next test runs this
// in a process of its own, which it kills.
TEST_F(SnapshotsTest, DISABLED_PlaysOnForEver) {
  // Without this variable there is no folder to play in, so a run by hand stops here instead of
  // looping.
  const auto root = std::getenv("NIBBETS_KILLED_PLAY");
  ASSERT_TRUE(root);
  for (int day = 0;; ++day) {
    Folders::moveTo(root);
    SavedData::Init();
    // A fresh process counts from 0 again, but the folder remembers the last day. With 12 saved,
    // the day becomes max(0, 13) = 13, so numbers keep rising over the kills and files of
    // different days can be told apart.
    day = std::max(day, SavedData::GetInt("day") + 1);
    SavedData::SetInt("day", day);
    for (const std::string picture : {"a", "b", "c"}) write("CraftedItems/" + picture, std::to_string(day));
    Controller::CreateSnapshotLocal("today");
    // Only three names are used in turn, so day 4 replaces "day 1". From then on a kill can also
    // hit the replacement of an older snapshot.
    Controller::CreateSnapshotLocal("day " + std::to_string(day % 3));
    // Written after both snapshots, so whoever sees this file can count on at least two of them.
    Files::write(std::string(root) + "/alive", "");
    Controller::LoadLocal(*Controller::GetLocalSnapshot("today"));
    Resettable::resetAll();
  }
}

TEST_F(SnapshotsTest, AKillAtAnyMomentLeavesOnlyWholeSnapshots) {
  const auto root = folder / "killed", sign = root + "/alive";
  setenv("NIBBETS_KILLED_PLAY", root.c_str(), 1);
  for (int round = 0; round < 12; ++round) {
    // The sign of the last round must go before the new process starts, or the wait below would
    // end too early. In the first round the folder does not exist yet.
    if (Files::folderExists(root)) Files::remove(sign);
    const auto child = fork();
    if (child == 0) {
      // Starts this same program afresh with just the endless test. If that fails, `_exit` ends
      // the child without running the parent's tests or cleanup in it.
      execl("/proc/self/exe", "test", "--gtest_also_run_disabled_tests", "--gtest_filter=SnapshotsTest.DISABLED_PlaysOnForEver", nullptr);
      _exit(1);
    }
    while (!Files::exists(sign)) usleep(500);
    // Moves the kill to another moment in each round, within 20 milliseconds: round 1 waits 2377
    // microseconds, round 8 waits 19016, and round 9 wraps from 21393 to 1393.
    usleep(static_cast<unsigned>(round * 2377 % 20000));
    kill(child, SIGKILL);
    // Reading may begin only when the process has really ended; otherwise it could still change
    // the files.
    waitpid(child, nullptr, 0);
    const auto snapshots = Files::listFolders(root + "/data/game_snapshots");
    ASSERT_GE(snapshots.size(), 2u) << "round " << round;
    for (auto& snapshot : snapshots) {
      // The day in the saved data is the measure for the pictures. A snapshot that mixes two days,
      // or lacks a file, differs from it.
      const auto pairs = SavedDataFile::GetSavedData(snapshot);
      const auto day = std::ranges::find(pairs, "day", [](auto& pair) { return pair.first; });
      ASSERT_NE(day, pairs.end()) << snapshot;
      for (const std::string picture : {"a", "b", "c"})
        EXPECT_EQ(Files::read(snapshot + "/CraftedItems/" + picture), day->second) << snapshot << ", round " << round;
    }
  }
}

// ---- On the server

class OnlineSnapshotsTest : public SnapshotsTest {
 protected:
  // The base constructor has already run; these settings supply the server address and the bundle
  // id that appear in the requests.
  OnlineSnapshotsTest() {
    settings().snapshots = "https://qa.test";
    settings().bundleIdentifier = "com.nibbets.free";
  }
  static constexpr const char* kBase = "https://qa.test/saved_data_manager/";
  // The star lets one answer serve any query that follows the service's name.
  void answer(const std::string& service, const std::string& body) { web->answer("GET", kBase + service + "*", {200, body}); }
  // Drops the notes of the log-in, so the tests that follow see only those of their own actions.
  void logIn() {
    answer("login", R"({"status": "success", "SID": "s3cret"})");
    Controller::Authenticate("me", "pass word");
    run(0.1);
    takeNotes();
  }
  void answerArchive(const std::string& bytes, const std::string& type = "application/zip") {
    web->answer("GET", "https://files.test/*", {200, bytes, {{"Content-Type", type}}});
  }
  Texts load() {
    Controller::Load({SnapshotStorageType::Online, {}, "a", "https://files.test/a.zip"});
    run(0.1);
    return takeNotes();
  }
  // The counter gives each archive its own file. Level `None` stores contents uncompressed, which
  // lets a test change single bytes at a foreseeable place.
  std::string packed(const std::string& from) {
    const auto archive = folder / ("packed" + std::to_string(++archives) + ".zip");
    EXPECT_TRUE(ZipUtils::Zip(from, archive, ZipUtils::Archive::Level::None, false));
    return Files::read(archive);
  }
  int archives = 0;
};

TEST_F(OnlineSnapshotsTest, NothingIsAskedBeforeTheLogIn) {
  Controller::CreateSnapshot("a", SnapshotStorageType::Online);
  Controller::RemoveSnapshot({SnapshotStorageType::Online, {}, "a", ""});
  Controller::GetSnapshots(SnapshotStorageType::Online);
  // One refusal for each of the three calls above and one for this load.
  EXPECT_EQ(load(), Texts(4, "Not authenticated"));
  EXPECT_TRUE(web->requests.empty());
}

TEST_F(OnlineSnapshotsTest, ALogInKeepsItsSecrets) {
  answer("login", R"({"status": "failed", "SID": ""})");
  Controller::Authenticate("me", "pass word");
  run(0.1);
  EXPECT_FALSE(Controller::HasSessionToken());
  logIn();
  EXPECT_TRUE(Controller::HasSessionToken());
  // The space in the password arrives as "%20", since header values are sent percent-encoded.
  EXPECT_EQ(web->requests.back().headers, (HttpHeaders{{"login-username", "me"}, {"login-password", "pass%20word"}}));
  // The error text itself contains the session id, as real network errors may quote the address.
  // It must not reach the log by that way either.
  web->answer("GET", std::string(kBase) + "get*", {.connectionError = "no way to https://qa.test/saved_data_manager/get?s3cret"});
  Controller::GetOnlineSnapshots();
  run(0.1);
  EXPECT_EQ(takeNotes(), Texts{"no server"});
  for (auto& record : log())
    EXPECT_TRUE(record.text.find("s3cret") == std::string::npos && record.text.find("pass") == std::string::npos) << record.text;
}

TEST_F(OnlineSnapshotsTest, TheServersListIsRead) {
  logIn();
  answer("get",
         R"({"status": "success", "files": [{"creation_date": "2024-03-02 09:05:03", "name": "a", "url": "https://files.test/a.zip", "size": 3}]})");
  const auto list = Controller::GetSnapshots(SnapshotStorageType::Online);
  run(0.1);
  // The session id stands first in the query, without a key.
  EXPECT_EQ(web->requests.back().address, std::string(kBase) + "get?s3cret&bundle_id=com.nibbets.free");
  ASSERT_TRUE(list.value());
  ASSERT_EQ(list.value()->size(), 1u);
  EXPECT_EQ(list.value()->front().path, "https://files.test/a.zip");
  EXPECT_EQ(list.value()->front().creation_date, DateTime(2024, 3, 2, 9, 5, 3));
}

TEST_F(OnlineSnapshotsTest, AnUploadLeavesNothingBehind) {
  logIn();
  write("mine.txt", "mine");
  // An upload first makes a snapshot on disk and packs it. Both must be gone afterwards, whether
  // the server accepts or refuses.
  for (const std::string status : {"success", "unauthenticated"}) {
    web->answer("POST", std::string(kBase) + "upload*", {200, R"({"status": ")" + status + "\"}"});
    Controller::CreateSnapshot("a day", SnapshotStorageType::Online);
    run(0.2);
    const auto notes = takeNotes();
    ASSERT_EQ(notes.size(), 3u);
    EXPECT_EQ(notes[0], "Creating 'a day' snapshot...");
    EXPECT_EQ(notes[1], status == "success" ? "Successfully uploaded game snapshot to server." : "Failed uploading to server");
    EXPECT_TRUE(notes[2].starts_with("deleted ")) << notes[2];
    EXPECT_TRUE(names().empty());
    EXPECT_TRUE(Files::listFiles(Folders::data(), "*.zip", Files::Depth::Recursive).empty());
  }
  const auto& form = web->requests.back().body;
  EXPECT_NE(form.find("name=\"a day\"; filename=\"a day.zip\"\r\nContent-Type: application/zip\r\n\r\n"), std::string::npos) << form.substr(0, 300);
  // "PK" begins the zip data. The end is searched from the back, because the bytes of the archive
  // might contain the same characters as a boundary.
  const auto begin = form.find("PK"), end = form.rfind("\r\n--", form.size() - 5);
  const auto archive = ZipUtils::Archive::fromMemory(form.substr(begin, end - begin));
  EXPECT_TRUE(std::ranges::count(archive.entries(), "mine.txt", &ZipUtils::Archive::Entry::name));
}

TEST_F(OnlineSnapshotsTest, ADownloadBecomesTheGame) {
  logIn();
  const auto other = folder / "other";
  Files::createFolder(other + "/CraftedItems");
  Files::write(other + "/CraftedItems/one.png", "one");
  Files::write(other + "/saved_data.json", SavedDataFile::GenerateJSON({{"stars", "7"}, {"player_id", "x"}}));
  answerArchive(packed(other));
  write("mine.txt", "mine");
  EXPECT_EQ(load(), (Texts{"Loading 'a' snapshot...", "Saved data resetted", "Loaded 'a' snapshot"}));
  startAnew();
  EXPECT_EQ(SavedData::GetInt("stars"), 7);
  EXPECT_TRUE(Files::exists(file("CraftedItems/one.png")));
  // A file that the archive lacks must be gone: the download replaces the game and is not mixed
  // into it.
  EXPECT_FALSE(Files::exists(file("mine.txt")));
}

// A bad archive from the server leaves the present game unchanged.
TEST_F(OnlineSnapshotsTest, ABadDownloadChangesNothing) {
  logIn();
  Controller::CreateSnapshotLocal("kept");
  const auto other = folder / "other";
  Files::createFolder(other);
  Files::write(other + "/zzzzzzzz", std::string(1000, 'x'));
  const auto good = packed(other);
  // The new names have eight characters like the old one, so the lengths and offsets inside the
  // zip stay right and only the path is bad. The loop is needed because a zip holds each name
  // twice, in the entry's header and in the directory at the end.
  const auto replaced = [&](const std::string& name) {
    auto bytes = good;
    for (std::size_t at; (at = bytes.find("zzzzzzzz")) != std::string::npos;) bytes.replace(at, 8, name);
    return bytes;
  };
  auto changed = good;
  // Byte 500 lies among the 1000 stored letters, so the structure stays readable and only the
  // checksum reveals the change.
  changed[500] ^= 1;
  // Covers the whole test folder and not just the data folder, so a file unpacked through
  // "../../zz" would be noticed.
  const auto before = filesIn(folder.path);
  struct Case {
    std::string bytes, type, told;
  };
  // The content type decides before the bytes do: even the good archive is refused when its type
  // has an addition. For JSON, the status in the body selects the message.
  const Case cases[] = {{good.substr(0, good.size() / 2), "application/zip", "Failed to load 'a'"},
                        {changed, "application/zip", "Failed to load 'a'"},
                        {replaced("../../zz"), "application/zip", "Failed to load 'a'"},
                        {replaced("/tmp/zzz"), "application/zip", "Failed to load 'a'"},
                        {"no archive", "application/zip", "Failed to load 'a'"},
                        {"", "application/zip", "Server returned an empty file"},
                        {good, "application/zip; charset=x", "Unknown content-type for received file."},
                        {R"({"status": "failed"})", "application/json", "Server failed to return a snapshot."},
                        {R"({"status": "success"})", "application/json", "Unhandled response from server."},
                        {R"({"status": "unauthenticated"})", "application/json", "Not authenticated"}};
  expectError("Failed unzipping archive");
  for (auto& [bytes, type, told] : cases) {
    answerArchive(bytes, type);
    EXPECT_EQ(load(), (Texts{"Loading 'a' snapshot...", told})) << type;
    EXPECT_EQ(filesIn(folder.path), before) << told;
  }
  // This path lies outside the test folder, so the comparison above cannot see it.
  EXPECT_FALSE(Files::exists("/tmp/zzz"));
}

TEST_F(OnlineSnapshotsTest, DeletingNamesTheFile) {
  logIn();
  answer("delete", R"({"status": "success"})");
  Controller::RemoveSnapshot({SnapshotStorageType::Online, {}, "a & b", ""});
  run(0.1);
  // The "&" of the name must be escaped as "%26", or the server would take it for the start of
  // another parameter and read a shorter name.
  EXPECT_EQ(web->requests.back().address, std::string(kBase) + "delete?s3cret&bundle_id=com.nibbets.free&file=a%20%26%20b");
  EXPECT_EQ(takeNotes(), (Texts{"Removing a & b snapshot...", "deleted a & b"}));
}
