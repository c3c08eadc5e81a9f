/*
 * Tests file operations on a real folder, above all that a process killed in the middle of a save
 * never leaves a damaged file. `killDuring` repeats a piece of work in a child process and kills
 * it after a delay, and `expectWhole` then checks that the file holds exactly one of the texts
 * that `text` makes. The other tests cover refusals, listing, times and the handling of paths.
 * Each test of the fixture works in a temporary folder of its own, whose path `below` cuts off
 * before names are compared.
 */
#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/testkit/TemporaryFolder.h"

using namespace engine;
using Names = std::vector<std::string>;

struct FilesTest : testing::Test {
  TemporaryFolder folder;

  Names below(const Names& paths) {
    Names names;
    // The 1 is for the slash after the folder, so a path has to lie below the folder and not be
    // the folder itself.
    for (auto& path : paths) names.push_back(path.substr(folder.path.size() + 1));
    return names;
  }

  // Runs `work` again and again in a child process, and kills that process after so many microseconds.
  template <class Work>
  static void killDuring(const Work& work, int microseconds) {
    // The child goes round the loop until it is killed or an std::exception sends it to _exit, so
    // it does not carry on with the parent's tests.
    const auto child = fork();
    if (child == 0) {
      try {
        for (int i = 0;; ++i) work(i);
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        // Unlike exit, this neither runs the exit handlers nor flushes the stdio buffers that fork
        // copied from the test process.
        _exit(1);
      }
    }
    usleep(static_cast<useconds_t>(microseconds));
    kill(child, SIGKILL);
    int status = 0;
    waitpid(child, &status, 0);
    // A child that ended by itself had an error in its work, and then the kill tested nothing. The
    // assertion leaves only this function, so the calling test goes on.
    ASSERT_TRUE(WIFSIGNALED(status)) << "it failed before it was killed";
  }

  // A text of one letter, whose length belongs to that letter, so that a mixture of two writes is noticed.
  static std::string text(int i) { return std::string(10'000 + i % 20 * 5'000, static_cast<char>('a' + i % 20)); }
  // The first letter tells which text it should be: "c" means text(2), which is 20,000 times "c".
  // A file that was cut short or mixed from two writes differs in length or in letters. An empty
  // one is refused first, as it has no first letter.
  static void expectWhole(const std::string& path) {
    const auto found = Files::read(path);
    ASSERT_FALSE(found.empty()) << path;
    EXPECT_EQ(found, text(found[0] - 'a')) << path;
  }
};

TEST_F(FilesTest, AKilledSaveLeavesTheOldOrTheNewFile) {
  const auto save = folder / "save";
  // Without a file from the start, a child killed before its first save would leave nothing to
  // check.
  Files::writeAtomic(save, text(0));
  for (int kill = 0; kill < 150; ++kill) {
    // The delay grows from 300 to 3,280 microseconds, so that the kills strike at many different
    // points of a save.
    killDuring([&](int i) { Files::writeAtomic(save, text(kill + i)); }, 300 + kill * 20);
    expectWhole(save);
  }
  // Killed saves may leave something beside the file. This save runs to its end, and after it the
  // folder must hold nothing else.
  Files::writeAtomic(save, text(3));
  EXPECT_EQ(below(Files::list(folder.path)), Names{"save"}) << "something was left behind for good";
}

TEST_F(FilesTest, AKilledReplaceNeverLosesTheMainFileOrTheBackup) {
  const auto fresh = folder / "new", save = folder / "save", backup = folder / "backup";
  Files::write(save, text(0));
  Files::write(backup, text(1));
  for (int kill = 0; kill < 150; ++kill) {
    killDuring(
        [&](int i) {
          Files::write(fresh, text(kill + i));
          Files::replace(fresh, save, backup);
        },
        300 + kill * 20);
    // How far the child got decides which text is found here, but both names must lead to a whole
    // one after every kill.
    expectWhole(save);
    expectWhole(backup);
  }
  Files::write(fresh, "last");
  const auto before = Files::read(save);
  Files::replace(fresh, save, backup);
  EXPECT_EQ(Files::read(save), "last");
  EXPECT_EQ(Files::read(backup), before);
  EXPECT_EQ(below(Files::list(folder.path)), (Names{"backup", "save"}));
}

// `replace` works in two steps. A kill between them leaves the main file and the backup as one file with two names.
TEST_F(FilesTest, ReplacesWhenTheBackupIsTheMainFileItself) {
  Files::write(folder / "save", "old");
  // Both names now share one content, so writing into either file in place would change the other
  // too. The replace has to give only "save" the new content.
  std::filesystem::create_hard_link(folder / "save", folder / "backup");
  Files::write(folder / "new", "new");
  Files::replace(folder / "new", folder / "save", folder / "backup");
  EXPECT_EQ(Files::read(folder / "save"), "new");
  EXPECT_EQ(Files::read(folder / "backup"), "old");
  EXPECT_EQ(below(Files::list(folder.path)), (Names{"backup", "save"}));
}

TEST_F(FilesTest, ARefusedReplaceChangesNothing) {
  Files::write(folder / "save", "old");
  Files::write(folder / "backup", "older");
  // "new" was never written. The replace must notice that before it touches the backup, or the
  // older content would be lost for nothing.
  EXPECT_THROW(Files::replace(folder / "new", folder / "save", folder / "backup"), FileError);
  EXPECT_EQ(Files::read(folder / "save"), "old");
  EXPECT_EQ(Files::read(folder / "backup"), "older");
}

TEST_F(FilesTest, ListsInOrderAndFollowsNoLinks) {
  Files::createFolder(folder / "b/deep");
  for (auto* name : {"b/ItemZ", "b/deep/Item1", "a.png", "b.png", "Item2", "cItem"}) Files::write(folder / name, "");
  std::filesystem::create_directory_symlink(folder / "b", folder / "Items");
  // Names are sorted by their bytes within each folder, capitals first, and the content of a
  // folder follows right after it. Sorting the whole paths would put "b.png" before "b/ItemZ",
  // because "." comes before "/". The link "Items" is listed but not entered.
  EXPECT_EQ(below(Files::list(folder.path, "*", Files::Depth::Recursive)),
            (Names{"Item2", "Items", "a.png", "b", "b/ItemZ", "b/deep", "b/deep/Item1", "b.png", "cItem"}));
  // The pattern has to fit the name from its first letter, which leaves out "cItem", and without
  // Recursive "b/ItemZ" is not reached. A link to a folder counts as a file here and not as a
  // folder below.
  EXPECT_EQ(below(Files::listFiles(folder.path, "Item*")), (Names{"Item2", "Items"}));
  EXPECT_EQ(below(Files::listFolders(folder.path, "*", Files::Depth::Recursive)), (Names{"b", "b/deep"}));
  EXPECT_THROW(Files::list(folder / "absent"), FileError);
}

TEST_F(FilesTest, RefusesWhatWouldLoseSomething) {
  Files::createFolder(folder / "full");
  Files::write(folder / "full/file", "kept");
  Files::write(folder / "other", "other");
  EXPECT_THROW(Files::write(folder / "full/file", "", IfExists::Fail), FileError);
  EXPECT_THROW(Files::copy(folder / "other", folder / "full/file"), FileError);
  EXPECT_THROW(Files::removeEmptyFolder(folder / "full"), FileError);
  // Even with leave to overwrite, a source that is absent must not cost the target its content.
  // That is why the file is read only after all four refusals.
  EXPECT_THROW(Files::copy(folder / "absent", folder / "full/file", IfExists::Overwrite), FileError);
  EXPECT_EQ(Files::read(folder / "full/file"), "kept");
  Files::copy(folder / "other", folder / "full/file", IfExists::Overwrite);
  EXPECT_EQ(Files::read(folder / "full/file"), "other");
  Files::removeFolder(folder / "full");
  EXPECT_FALSE(Files::folderExists(folder / "full"));
}

TEST_F(FilesTest, ErrorsNameTheFileAndTheReason) {
  try {
    Files::writeAtomic(folder / "no/such/file", "x");
    FAIL();
  } catch (const FileError& error) {
    // Only the folder is compared, so the message is free to name another file in it than the one
    // asked for.
    EXPECT_NE(std::string(error.what()).find("no/such/"), std::string::npos) << error.what();
    EXPECT_NE(std::string(error.what()).find("No such file"), std::string::npos) << error.what();
  }
}

TEST_F(FilesTest, KeepsTimes) {
  Files::write(folder / "file", "x");
  // Milliseconds since 1970. The first value shows that the 123 after the full second survive.
  // With -1, rounding towards zero would go wrong: it has to become second -1 plus 999
  // milliseconds.
  for (const std::int64_t time : {1'600'000'000'123, std::int64_t{0}, std::int64_t{-1}}) {
    Files::setModified(folder / "file", time);
    EXPECT_EQ(Files::modified(folder / "file"), time);
  }
  Files::createFolder(folder / "snapshot");
  const auto created = Files::created(folder / "snapshot");
  // time() counts whole seconds, so the two may differ a little even when all is well.
  EXPECT_NEAR(static_cast<double>(created), static_cast<double>(::time(nullptr)) * 1000, 5000);
}

TEST(Paths, BecomeAbsoluteWithoutDots) {
  const std::pair<const char*, const char*> cases[] = {
      {"/a/b/../c", "/a/c"}, {"/a/b/..", "/a"}, {"/a/./b/", "/a/b/"}, {"/../../etc", "/etc"}, {"/", "/"}};
  for (auto& [path, expected] : cases) EXPECT_EQ(Files::absolute(path), expected) << path;
  // A second part that is absolute replaces the first one altogether.
  EXPECT_EQ(Files::join("/data", "/etc"), "/etc");
  EXPECT_EQ(Files::join("/data/", "x"), "/data/x");
}
