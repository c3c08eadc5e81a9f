/*
 * Packs a small folder and reads the archive back, from the file and from memory. The constructor
 * builds the same source for each test, with a name outside ASCII, an empty folder and a file that
 * compresses well. Tests use the sorted order of its entries as indices: 0 is the picture, 1 the
 * empty folder, 2 save.json. Some tests then change the bytes of an archive to see what is noticed
 * and what is passed on.
 */
#include <gtest/gtest.h>

#include "engine/files/Files.h"
#include "engine/files/Zip.h"
#include "engine/testkit/TemporaryFolder.h"

using namespace engine;
using Names = std::vector<std::string>;

struct ZipTest : testing::Test {
  TemporaryFolder folder;
  std::string source = folder / "data", archive = folder / "out.zip";

  ZipTest() {
    Files::createFolder(source + "/Bilder/leer");
    Files::write(source + "/Bilder/Käfer.png", std::string(100'000, 'x'));
    Files::write(source + "/save.json", "{}");
    // A whole and even second, which also fits the two-second steps of the DOS time in a zip
    // entry.
    Files::setModified(source + "/save.json", 1'600'000'000'000);
  }
  static Names names(const Zip& zip) {
    Names names;
    for (auto& entry : zip.entries()) names.push_back(entry.name);
    return names;
  }
};

TEST_F(ZipTest, ReadsBackWhatItPacked) {
  Zip::create(source, archive);
  for (const auto& zip : {Zip::open(archive), Zip::fromMemory(Files::read(archive))}) {
    // Only the empty folder gets an entry of its own, with a slash at the end. "Bilder" is implied
    // by the names of its content.
    ASSERT_EQ(names(zip), (Names{"Bilder/Käfer.png", "Bilder/leer/", "save.json"}));
    EXPECT_EQ(zip.read(0), std::string(100'000, 'x'));
    EXPECT_EQ(zip.read(2), "{}");
    EXPECT_EQ(zip.entries()[2].modified, 1'600'000'000'000);
    EXPECT_TRUE(zip.entries()[1].isFolder());
    zip.verify();
  }
}

TEST_F(ZipTest, LevelsAndTheFoldersOwnName) {
  std::vector<std::size_t> sizes;
  for (const auto level : {Zip::Level::Optimal, Zip::Level::Fastest, Zip::Level::None}) {
    const auto path = folder / std::to_string(static_cast<int>(level));
    Zip::create(source, path, level, true);
    // The last argument of create puts the name of the source folder before each entry.
    EXPECT_EQ(names(Zip::open(path)), (Names{"data/Bilder/Käfer.png", "data/Bilder/leer/", "data/save.json"}));
    sizes.push_back(Files::read(path).size());
  }
  EXPECT_LT(sizes[0], sizes[1]);
  EXPECT_GT(sizes[2], 100'000u);
}

// libzip by itself writes no file for an archive without entries, yet here one has to exist that
// can be opened.
TEST_F(ZipTest, AnEmptyFolderMakesAnEmptyArchive) {
  Zip::create(source + "/Bilder/leer", archive);
  EXPECT_TRUE(Zip::open(archive).entries().empty());
}

TEST_F(ZipTest, FailuresLeaveNoArchive) {
  Files::write(archive, "mine");
  EXPECT_THROW(Zip::create(source, archive), FileError);
  EXPECT_EQ(Files::read(archive), "mine");
  EXPECT_THROW(Zip::create(folder / "absent", folder / "new.zip"), FileError);
  EXPECT_THROW(Zip::create(source, folder / "absent/new.zip"), FileError);  // libzip notices the missing folder only when it closes the archive
  EXPECT_FALSE(Files::exists(folder / "new.zip"));
}

TEST_F(ZipTest, NoticesDamage) {
  Zip::create(source, archive, Zip::Level::None);
  auto bytes = Files::read(archive);
  // Without compression the 100,000 letters of the picture lie in the archive as they are, so this
  // byte is one of them. The structure stays intact and only the checksum of entry 0 fails, while
  // entry 2 can still be read.
  bytes[50'000] ^= 1;
  const auto zip = Zip::fromMemory(bytes);
  EXPECT_EQ(zip.read(2), "{}");
  EXPECT_THROW(zip.read(0), FileError);
  EXPECT_THROW(zip.verify(), FileError);
  for (const auto& broken : {std::string(), std::string("no archive"), bytes.substr(0, bytes.size() / 2)})
    EXPECT_THROW(Zip::fromMemory(broken), FileError) << broken.size() << " bytes";
}

// The code that unpacks an archive has to refuse names that lead out of its folder, and therefore must see them unchanged.
TEST_F(ZipTest, GivesNamesAsTheyAreStored) {
  Files::write(source + "/zzzzzzzz", "evil");
  Zip::create(source, archive, Zip::Level::None);
  auto bytes = Files::read(archive);
  // The new name has 8 letters like the old one, so all offsets in the archive stay right. It is
  // replaced wherever it occurs, since a zip file holds each name both before the data and in the
  // directory at the end.
  for (auto at = bytes.find("zzzzzzzz"); at != std::string::npos; at = bytes.find("zzzzzzzz")) bytes.replace(at, 8, "../../zz");
  EXPECT_EQ(Zip::fromMemory(bytes).entries().back().name, "../../zz");
}
