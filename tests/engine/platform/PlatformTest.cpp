/*
 * Checks how the engine takes in settings, command line arguments and deep links, how its text
 * stores cope with damaged or unreachable files, and what the device reports about language and
 * memory. The tests on the fixture work with real files below its folder and announce expected
 * errors before the step that logs them. What a store has saved is checked by opening a second
 * TextStore on the same path, so the answer comes from the file and not from memory.
 */
#include "engine/data/Content.h"
#include "engine/files/Files.h"
#include "engine/platform/CommandLine.h"
#include "engine/platform/DeepLinks.h"
#include "engine/platform/DevicePlatform.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Settings.h"
#include "engine/platform/TextStore.h"
#include "engine/testkit/GameTest.h"

using namespace engine;

struct PlatformTest : GameTest {};

TEST_F(PlatformTest, SettingsComeFromTheFileAndThenTheCommandLine) {
  Files::write(folder / "settings.json", R"({"title": "Pets", "version": 3, "colour": "red", "configurationMirrors": ["a", "b"]})");
  // An entry that cannot be taken is reported by name and skipped, while the title and the mirrors
  // in the same file still arrive.
  expectError("\"version\"");
  expectError("\"colour\"");
  settings().read(folder / "settings.json");
  settings().read(folder / "absent.json");
  EXPECT_EQ(settings().title, "Pets");
  EXPECT_EQ(settings().configurationMirrors, (std::vector<std::string>{"a", "b"}));
  EXPECT_EQ(settings().pulse, "");

  // Only the first equals sign separates name and value, so the one in "?a=b" stays part of the
  // address.
  EXPECT_TRUE(settings().set("pulse=https://pulse.test/?a=b"));
  EXPECT_TRUE(settings().set("advertisingId=true"));
  // A list is given as JSON and replaces the one from the file: the result is "c", not "a", "b",
  // "c".
  EXPECT_TRUE(settings().set(R"(configurationMirrors=["c"])"));
  EXPECT_EQ(settings().pulse, "https://pulse.test/?a=b");
  EXPECT_TRUE(settings().advertisingId);
  EXPECT_EQ(settings().configurationMirrors, std::vector<std::string>{"c"});
  expectError("\"advertisingId\"");
  expectError("\"nothing\"");
  EXPECT_FALSE(settings().set("advertisingId=perhaps"));
  EXPECT_FALSE(settings().set("nothing"));
  EXPECT_TRUE(settings().advertisingId);
}

TEST_F(PlatformTest, ReadsTheCommandLine) {
  Content::setFolder(folder / "content");
  Files::createFolder(Content::folder());
  Files::write(Content::folder() + "/settings.json", R"({"title": "Pets", "pulse": "http://a.test"})");
  // What is not used here comes back in its order, including the last "--set", which has no value
  // after it. "title=Other" wins over the title in the settings file, whose pulse stays.
  const auto left = readCommandLine({"--offscreen", "picture.png", "--set", "title=Other", "nibbets://house", "--folder", folder / "mine", "--set"});
  EXPECT_EQ(left, (std::vector<std::string>{"--offscreen", "picture.png", "--set"}));
  EXPECT_EQ(settings().title, "Other");
  EXPECT_EQ(settings().pulse, "http://a.test");
  EXPECT_EQ(DeepLinks::launchAddress(), "nibbets://house");
  EXPECT_EQ(Folders::data(), folder / "mine/data");
  Log::info("hello");
  EXPECT_NE(Files::read(folder / "mine/caches/log.txt").find("hello"), std::string::npos);
}

TEST_F(PlatformTest, PreferencesSurviveTheEndOfTheGame) {
  const std::string odd = "Ä\n\"\\\t\u2028 \x01";
  preferences().set(odd, odd);
  preferences().set("gone", "x");
  preferences().remove("gone");
  const auto path = Files::join(Folders::settings(), "preferences.json");
  EXPECT_FALSE(Folders::settings().starts_with(Folders::data()));
  // Nothing is flushed by hand, so the end of the game itself has to write the preferences.
  endGame();
  const TextStore stored(path);
  EXPECT_EQ(stored.get(odd), odd);
  EXPECT_EQ(stored.get("gone", "otherwise"), "otherwise");
}

TEST_F(PlatformTest, ADamagedStoreIsSetAsideAndReadsAsEmpty) {
  expectError("damaged");
  // Truncated JSON, an empty file and valid JSON that is no object all count as damaged.
  for (auto* damaged : {"{\"a\": \"b\"", "", "[1]"}) {
    Files::write(folder / "store", damaged);
    TextStore store(folder / "store");
    EXPECT_FALSE(store.has("a"));
    store.set("new", "1");
    store.flush();
    EXPECT_EQ(Files::read((folder / "store") + ".damaged"), damaged);
    EXPECT_EQ(TextStore(folder / "store").get("new"), "1");
  }
  EXPECT_EQ(logged(LogType::Error, "damaged"), 3);
}

TEST_F(PlatformTest, AStoreThatCannotBeWrittenKeepsItsTexts) {
  // The folder "later" is missing at first, so the first flush fails. The text must still count as
  // unsaved afterwards, or the second flush would have nothing to write.
  TextStore store(folder / "later/store");
  store.set("a", "b");
  expectError("No such file");
  store.flush();
  Files::createFolder(folder / "later");
  store.flush();
  EXPECT_EQ(TextStore(folder / "later/store").get("a"), "b");
}

TEST_F(PlatformTest, DeepLinksAreHeardInTheNextFrame) {
  DeepLinks::activated.add([this](const std::string& address) { note(address); });
  DeepLinks::open("nibbets://house/kitchen?x=1");
  // Text that is no link ends as a warning and never reaches the listeners.
  DeepLinks::open("no link at all");
  EXPECT_TRUE(notes.empty());
  frame();
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"nibbets://house/kitchen?x=1"});
  EXPECT_EQ(logged(LogType::Warning, "no link at all"), 1);
  EXPECT_EQ(DeepLinks::launchAddress(), "");
}

TEST(DevicePlatform, NamesLanguagesInEnglish) {
  // The part before the country, variant or first colon decides, so "de:en" is German. "C",
  // "POSIX" and an empty locale fall back to English, but a code without a known name gives
  // "Unknown".
  const std::pair<const char*, const char*> cases[] = {{"de_DE.UTF-8", "German"}, {"nb_NO", "Norwegian"}, {"sr@latin", "Serbo-Croatian"},
                                                       {"C.UTF-8", "English"},    {"", "English"},        {"POSIX", "English"},
                                                       {"de:en", "German"},       {"tlh", "Unknown"}};
  for (auto& [locale, name] : cases) EXPECT_EQ(DevicePlatform::languageOf(locale), name) << locale;
}

TEST(DevicePlatform, ReadsTheMachinesMemory) {
  DevicePlatform device;
  EXPECT_GT(device.usedMemory(), 1);
  EXPECT_GT(device.totalMemory(), device.usedMemory());
}
