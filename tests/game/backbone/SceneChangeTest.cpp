#include "tests/game/backbone/PlayingTest.h"

#include "framework/SavedData.h"
#include "game/backbone/SoundManager.h"
#include "game/backbone/TouchControls.h"

using namespace nibbets;

class SceneChangeTest : public PlayingTest {
 protected:
  void listen() {
    static const char* const names[] = {"covering", "covered", "advertisement", "after it", "uncovering", "uncovered"};
    auto& transitions = *SceneTransitionManager::Instance;
    transitions.OnSceneTransitionStateChanged.add([this](TransitionState state) { note(names[static_cast<int>(state)]); });
    transitions.OnSceneLoadedEvent.add([this](const std::string& scene) { note("loaded " + scene); });
    transitions.OnSceneBlackOut.add([this](const std::string& scene) { note("black " + scene); });
    takeNotes();
  }
  // A scene that is not made yet, with just enough to leave it.
  static void makeScene(const std::string& name) {
    Content::put("scenes/" + name + ".json", R"({"objects": [{"name": "Main Camera", "tag": "MainCamera", "components": [{"type": "Camera"}, {"type": "AudioSource"}]}]})");
  }
};

TEST_F(SceneChangeTest, HappensBehindTheCoverInItsOrder) {
  play("_StartScene");
  listen();
  ASSERT_TRUE(GameManager::Instance->ChangeScene("House"));
  EXPECT_FALSE(GameManager::Instance->ChangeScene("House"));
  EXPECT_EQ(logged(LogType::Warning, "Cannot start loading scene House because there is an ongoing transition"), 1);
  run(5);
  EXPECT_EQ(notes, (std::vector<std::string>{"covering", "covered", "black House", "after it", "loaded House", "uncovering", "uncovered"}));
  EXPECT_EQ(Scenes::active(), "House");
  EXPECT_FALSE(findObject("Iris"));
}

TEST_F(SceneChangeTest, ASlowSceneStaysCovered) {
  play("_StartScene");
  Scenes::delay("House", 300);
  GameManager::Instance->ChangeScene("House");
  run(4);
  EXPECT_EQ(Scenes::active(), "_StartScene");
  EXPECT_TRUE(findObject("Iris"));
  run(4);
  EXPECT_EQ(Scenes::active(), "House");
}

TEST_F(SceneChangeTest, AnUnknownSceneUncoversTheOldOne) {
  play("_StartScene");
  expectError("There is no scene \"Nowhere\"");
  changeTo("Nowhere");
  EXPECT_EQ(Scenes::active(), "_StartScene");
  EXPECT_FALSE(findObject("Iris"));
  changeTo("House");
}

TEST_F(SceneChangeTest, AnAdvertisementComesOnlyOnTheWayOutOfAMiniGame) {
  for (auto* scene : {"Golf", "JumperV3"}) makeScene(scene);
  play("Golf");
  run(100);  // no forced advertisement comes sooner
  listen();
  changeTo("JumperV3");
  EXPECT_EQ(std::count(notes.begin(), notes.end(), "advertisement"), 0);
  takeNotes();
  bool touchesWereOff = false;
  SceneTransitionManager::Instance->OnSceneTransitionStateChanged.add([&](TransitionState state) {
    if (state == TransitionState::ShowingAd) touchesWereOff = !TouchControls::Instance->touchesEnabled();
  });
  changeTo("House");
  EXPECT_EQ(notes, (std::vector<std::string>{"covering", "covered", "black House", "advertisement", "after it", "loaded House", "uncovering", "uncovered"}));
  EXPECT_TRUE(touchesWereOff);
  EXPECT_TRUE(TouchControls::Instance->touchesEnabled());
}

TEST_F(SceneChangeTest, TheHouseIsFoundAsItWasLeft) {
  play("House");
  hand.drag({900, 200}, {300, 200}, 0.5);
  run(1);
  const float x = thing("Main Camera").transform->position().x;
  EXPECT_GT(x, 1);
  changeTo("_StartScene");
  changeTo("House");
  EXPECT_NEAR(thing("Main Camera").transform->position().x, x, 0.01f);
}

TEST_F(SceneChangeTest, ManyVisitsLeaveNothingBehind) {
  play("_StartScene");
  const auto counts = [] {
    auto& transitions = *SceneTransitionManager::Instance;
    return std::vector<std::size_t>{findAll<Transform>(Inactive::Include).size(), Routines::count(), transitions.OnSceneTransitionStateChanged.size(),
                                    transitions.OnSceneLoadedEvent.size(), Scenes::activeChanged.size(), Scenes::unloaded.size()};
  };
  std::vector<std::size_t> first;
  for (int visit = 0; visit < 5; ++visit) {
    changeTo("House");
    changeTo("_StartScene");
    run(6);
    if (visit == 0) first = counts();
  }
  EXPECT_EQ(counts(), first);
}

TEST_F(SceneChangeTest, SwitchesAndVolumesAreSavedAndHeard) {
  play("_StartScene");
  auto& sounds = *SoundManager::Instance;
  EXPECT_EQ(sounds.GetMainMixer()->get("SFXVolume"), 0);
  EXPECT_EQ(SavedData::GetString("Sounds_Level"), "1");
  run(2);
  hand.tap(thing("Settings button"));
  run(1);
  const auto place = Hand::pointOf(thing("Sounds"));
  hand.drag(place + glm::vec2(200, 0), place - glm::vec2(400, 0));
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "0|1|1");
  EXPECT_EQ(sounds.GetMainMixer()->get("SFXVolume"), -80);
  EXPECT_EQ(sounds.GetMainMixer()->get("MusicVolume"), 0);
  hand.tap(place);
  EXPECT_EQ(SavedData::GetString("Toggle_Settings"), "1|1|1");
  EXPECT_NEAR(*sounds.GetMainMixer()->get("SFXVolume"), -6, 0.7);
}
