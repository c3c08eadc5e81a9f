/*
 * Checks how AppConfig finds its configuration: from two web mirrors in turn, then the cached
 * file, then the built-in content. The fixture sets the mirrors and notes state changes and
 * initializations. A test prepares the sources, calls Init and lets time pass with play(); the
 * loading counts as finished only after Acknowledge. The last tests follow the loaded
 * configuration into the choice of an A/B test.
 */
#include "framework/configuration/AppConfig.h"

#include "engine/core/Tasks.h"
#include "engine/data/Content.h"
#include "engine/files/Files.h"
#include "engine/platform/Folders.h"
#include "engine/platform/Settings.h"
#include "engine/testkit/GameTest.h"
#include "framework/Zelkaro.h"
#include "framework/configuration/ABTesting.h"
#include "framework/saving/FileWrapper.h"
#include "framework/saving/SavedData.h"

using namespace nibbets;

class AppConfigTest : public GameTest {
 protected:
  AppConfigTest() {
    settings().bundleIdentifier = "com.quillmoor.nibbets.free";
    settings().configurationMirrors = {"https://one.example/", "https://two.example/"};
    SceneObject::create("files")->add<FileWrapper>();
    AppConfig::OnStateChanged.add([this](int state) { note("state " + std::to_string(state)); });
    AppConfig::OnConfigInitialized.add([this] { note("initialized " + AppConfig::info()->title); });
  }
  // The extra text lands inside the settings object, which is where the A/B tests belong.
  static std::string document(const std::string& title, const std::string& more = "") {
    return R"({"info":{"title":")" + title + R"(","production_app_id":"77","country":"AT"},"settings":{)" + more + "}}";
  }
  // The address contains the production_app_id. The documents here bring 77, so tests that load
  // repeatedly set it back to 1572 before the next Init.
  static std::string address(int mirror) {
    return std::string(mirror == 0 ? "https://one" : "https://two") +
           ".example/com.quillmoor.nibbets.free.android.json?lang=en&production_app_id=1572";
  }
  // Runs in steps of 0.1 seconds and then finishes background tasks, so files can be checked
  // afterwards. Ten steps add up to slightly less than 1 in floating point, so play(1) takes
  // eleven frames.
  void play(double seconds) {
    for (double t = 0; t < seconds; t += 0.1) {
      frame(0.1);
      AppConfig::Update();
    }
    drainTasks();
  }
  std::string cached() {
    const auto path = Files::join(Folders::data(), "app_config.json");
    return Files::exists(path) ? Files::readText(path) : "";
  }
};

TEST_F(AppConfigTest, TheFirstGoodAnswerIsCachedOnceAndWaitsForItsAcknowledgement) {
  web->answer(address(0), document("first"));
  AppConfig::Init();
  play(1);
  EXPECT_EQ(notes, std::vector<std::string>{"initialized first"});
  EXPECT_EQ(*AppConfig::account, AppConfig::ACCOUNT_QUILLMOOR);
  EXPECT_EQ(*AppConfig::bundle_id_postfix, ".free");
  EXPECT_EQ(cached(), document("first"));
  EXPECT_EQ(Files::readText(Files::join(Folders::data(), "app_config.xml")),
            "<?xml version=\"1.0\" encoding=\"utf-8\"?><data><settings><production_app_id>77</production_app_id></settings></data>");
  // The document is loaded and cached by now, but the state changes only with the acknowledgement.
  EXPECT_EQ(AppConfig::state(), AppConfig::STATE_LOADING);
  AppConfig::Acknowledge();
  EXPECT_EQ(AppConfig::state(), AppConfig::STATE_LOADED);
  // A good answer from the first mirror means the second is not asked.
  EXPECT_EQ(web->requests.size(), 1u);
}

TEST_F(AppConfigTest, EverySourceHasItsTurn) {
  Content::put("app_config.android", document("built in"));
  const struct {
    const char* what;
    const char* one;
    const char* two;
    const char* cache;
    const char* expected;
    int errors;
  } cases[] = {
      {"second mirror", "<html>", "good", "", "initialized web", 0},
      {"damaged answers", "{\"info\":", "{}", "good", "initialized cache", 2},
      {"damaged cache", "", "[1]", "{\"info\"", "initialized built in", 1},
  };
  for (auto& c : cases) {
    notes.clear();
    if (c.errors) expectError("Failed to initialize AppConfig");
    // The word "good" becomes a valid document whose title names its source; other words are used
    // as the raw content.
    const auto text = [](const std::string& word, const std::string& title) { return word == "good" ? document(title) : word; };
    web->answer(address(0), text(c.one, "web"));
    web->answer(address(1), text(c.two, "web"));
    // Replaces what an earlier round left in the cache, so the source found depends on this case
    // alone.
    Files::write(Files::join(Folders::data(), "app_config.json"), text(c.cache, "cache"));
    *AppConfig::production_app_id = "1572";
    AppConfig::Init();
    play(2);
    ASSERT_FALSE(notes.empty()) << c.what;
    EXPECT_EQ(notes.back(), c.expected) << c.what;
    // Without this the loading would still be waiting when the next round calls Init.
    AppConfig::Acknowledge();
  }
  // The last round ended with the built-in document. Its country AT is not taken over.
  EXPECT_EQ(AppConfig::info()->country, "XX");
}

TEST_F(AppConfigTest, WithoutAnySourceItTriesAgainAfterHalfAMinute) {
  device->network = Reachability::None;
  AppConfig::Init();
  play(1);
  EXPECT_EQ(AppConfig::state(), AppConfig::STATE_FAILED);
  device->network = Reachability::Wifi;
  web->answer(address(0), document("late"));
  // About 29 seconds have passed since the start, just short of the next try. The 4 seconds after
  // that cross the limit of 30.
  play(28);
  EXPECT_EQ(notes, std::vector<std::string>{"state 2"});
  play(4);
  EXPECT_EQ(notes, (std::vector<std::string>{"state 2", "state 0", "initialized late"}));
}

TEST_F(AppConfigTest, ASilentMirrorIsGivenUpAfterThirtySeconds) {
  web->beSilent("GET", address(0));
  web->answer(address(1), document("second"));
  AppConfig::Init();
  // The silent mirror still has a second left, so the good answer of the other one is not used
  // yet.
  play(29);
  EXPECT_TRUE(notes.empty());
  play(3);
  EXPECT_EQ(notes, std::vector<std::string>{"initialized second"});
}

TEST_F(AppConfigTest, OnlyAFirstLaunchEntersATestByItsShareOfTheDraw) {
  const auto tests = R"("ab_tests":{"tests":[
    {"test_id":1,"percentage":0.2,"enabled_countries":"ALL","variants":[{"variant_id":11,"parameters":"a"}]},
    {"test_id":2,"percentage":0.5,"enabled_countries":"DE;CH","variants":[{"variant_id":21}]},
    {"test_id":3,"percentage":0.3,"enabled_countries":"AT","variants":[{"variant_id":31,"parameters":"c"}]}]})";
  // The player is in AT, so test 2 takes no part and uses up no share. Test 1 owns draws below 0.2
  // and test 3 those from 0.2 to below 0.5; a draw of 0.6 enters no test.
  const struct {
    double draw;
    int test;
  } cases[] = {{0.1, 1}, {0.2, 3}, {0.45, 3}, {0.6, 0}};
  for (auto& c : cases) {
    // A draw counts only on a first launch, so every case starts from an empty save.
    SavedData::Clear();
    SavedData::Init();
    *SavedData::first_run = true;
    *ABTesting::test_id = 0;
    web->answer(address(0), document("x", tests));
    *AppConfig::production_app_id = "1572";
    AppConfig::Init();
    ABTesting::Init();
    // Set after the Init calls, because numbers drawn by them would be taken from this list.
    Random::next({c.draw, 0});
    play(1);
    EXPECT_EQ(*ABTesting::test_id, c.test) << c.draw;
    EXPECT_EQ(ABTesting::state(), c.test ? ABTesting::STATE_ENABLED : ABTesting::STATE_DISABLED);
    EXPECT_EQ(SavedData::GetInt("ab_test_id", 0), c.test);
    AppConfig::Acknowledge();
  }
}

// Without mirrors the built-in configuration is there at once, and the player still enters its A/B test.
TEST_F(AppConfigTest, AFirstLaunchWithoutMirrorsEntersATestToo) {
  settings().configurationMirrors.clear();
  // A share of 1 covers every draw and ALL covers every country, so the result does not depend on
  // chance.
  Content::put(
      "app_config.android",
      document("built in", R"("ab_tests":{"tests":[{"test_id":5,"percentage":1,"enabled_countries":"ALL","variants":[{"variant_id":51}]}]})"));
  // No Init is called here: the Zelkaro object has to start the configuration and the test by
  // itself.
  SceneObject::create("host")->add<Zelkaro>();
  run(0.1);
  EXPECT_EQ(ABTesting::state(), ABTesting::STATE_ENABLED);
  EXPECT_EQ(*ABTesting::variant_id, 51);
}
