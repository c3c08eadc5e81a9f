/*
 * Plays scenes and checks which clips reach the ear, and reads the content files to check that the
 * clips they name exist and that the music is equally loud. The tests in a running scene cause a
 * sound by a tap or a call, let the game go on with frame() or run(), and then ask Ear how often a
 * clip has started or how loud it is. Ear goes on counting through a whole test, so a count is
 * compared with the total or with one taken before. The tests on content walk whole JSON trees
 * with the static helpers and start no sound themselves.
 */
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/golf/GameManager.h"
#include "game/minigames/racing/GameManager.h"
#include "tests/game/backbone/Ear.h"
#include "tests/game/backbone/Loudness.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

class SoundsTest : public PlayingTest {
 protected:
  // Sets only the name and the shortest delay. The tests hand the item's address to SoundManager,
  // so it has to be kept in a variable.
  static SoundItem sound(const std::string& name, float minDelay = 0) {
    SoundItem item;
    item.name = name;
    item.minDelay = minDelay;
    return item;
  }
  // Every `{"name": …}` in a field such as "drawingSound" or "boxClickSounds".
  static void collect(const Json& json, bool isSound, std::vector<std::string>& names) {
    // A name counts only if the field around it is about sound. An object's own "name" is not a
    // clip.
    if (isSound && json["name"].isText()) names.push_back(json["name"].text());
    // The flag is decided anew for each field: in {"clickSound": {"name": "tap", "owner": {"name":
    // "cat"}}} only "tap" is collected. The search leaves out the first letter, so that "sounds"
    // and "clickSound" both match.
    for (auto& [field, value] : json.members()) collect(value, field.find("ound") != std::string::npos, names);
    // The items of a list keep the flag of the list, or the names in "boxClickSounds" would be
    // missed.
    for (auto& item : json.items()) collect(item, isSound, names);
  }
  // All clips that belong to the music, whose volume the player sets with a slider of its own.
  static void collectMusic(const Json& json, std::set<std::string>& clips) {
    // The clip goes before the name: with the name "theme" and the clip "calm" this gives "calm",
    // and without a text in "clip" it gives "theme". The set keeps a clip that several scenes use
    // only once.
    if (json["group"].isText() && json["group"].text().ends_with("/Music")) clips.insert(json[json["clip"].isText() ? "clip" : "name"].text());
    for (auto& [field, value] : json.members()) collectMusic(value, clips);
    for (auto& item : json.items()) collectMusic(item, clips);
  }
  // The clip has to exist, because what is loaded is used at once.
  static Loudness loudness(const std::string& clip) { return Loudness(*Resources::load<AudioClip>(clip)); }
};

TEST_F(SoundsTest, EverySoundThatAThingNamesIsThere) {
  play("_StartScene");
  for (auto& folder : {"scenes", "templates", "assets"})
    for (auto& file : Content::all(folder, {".json"})) {
      std::vector<std::string> names;
      collect(Content::readJson(file), false, names);
      // EXPECT goes on after a failure, so one run lists all missing clips together with the files
      // that name them.
      for (auto& name : names) EXPECT_TRUE(SoundManagerData::Instance->ClipExists(name)) << file << " names \"" << name << "\"";
    }
}

TEST_F(SoundsTest, WhatHangsOnTheWallIsHeard) {
  play("House");
  hand.tap(thing("Owl clock"));
  EXPECT_GT(Ear::volumeOf("hoot"), 0.5f);
}

// Ten stars that are picked up at once must not be ten times as loud as one.
TEST_F(SoundsTest, EqualSoundsOfOneFrameAreHeardOnce) {
  play("House");
  // Three items with one name, because equal sounds have to be recognised by their name and not by
  // the address of the item.
  auto first = sound("prize"), second = sound("prize"), third = sound("prize");
  SoundManager::Play(&first);
  // Only this one reports its end. It is one of the two that are not started separately, and
  // "over" still has to come, exactly once.
  SoundManager::Play(&second, false, {}, SoundManager::kNoBeat, true, [this] { note("over"); });
  // The other way to play a sound has to keep to the same rule.
  SoundManager::Instance->PlayOneShot(&third);
  frame();
  EXPECT_EQ(Ear::startsOf("prize"), 1);
  // The rule holds within one frame only. In the next one the same sound starts again, which makes
  // two in all.
  SoundManager::Play(&first);
  frame();
  EXPECT_EQ(Ear::startsOf("prize"), 2);
  run(3);
  EXPECT_EQ(takeNotes(), std::vector<std::string>{"over"}) << "an unheard sound leaves its owner waiting";

  // The far sound is asked for first in this frame. If it counted as the one that is played, the
  // near one would be swallowed and nothing would be heard.
  SoundManager::Play(glm::vec3(500, 0, 0), &first);  // too far away to be heard
  SoundManager::Play(&second);
  frame();
  EXPECT_GT(Ear::volumeOf("prize"), 0.5f);
}

TEST_F(SoundsTest, ASoundKeepsToItsShortestDelayWhereverItComesFrom) {
  play("House");
  auto item = sound("prize", 0.5f);
  const Ref<Transform> place = thing("Owl clock").transform;
  EXPECT_TRUE(SoundManager::Play(place->position(), &item));
  // 0.3 seconds are less than the delay of 0.5, so all three ways to play are refused. After the
  // next 0.3 seconds 0.6 have passed since the sound was played. A refused call must not start the
  // delay again, or only 0.3 would have passed by then.
  run(0.3);
  EXPECT_FALSE(SoundManager::Play(place, &item));
  EXPECT_FALSE(SoundManager::Play(place->position(), &item));
  EXPECT_FALSE(SoundManager::Play(&item));
  run(0.3);
  EXPECT_TRUE(SoundManager::Play(place, &item));
}

TEST_F(SoundsTest, EveryButtonAnswersTheFinger) {
  SavedData::Init();
  // Saved before the scene is played, so that the house starts with the tutorial this far along.
  SavedData::SetInt("Completed_Tutorial", 6);
  play("House");
  deviceMilliseconds += 3'600'000;  // by now the shop has a new gift
  run(2);
  // The answer comes last, because a right one opens a page over the settings.
  for (const auto& [button, clip] : std::vector<std::pair<std::string, std::string>>{{"Minigames button", "tap"},
                                                                                     {"Minigames/Close", "tap"},
                                                                                     {"Shop button", "tap"},
                                                                                     {"Take", "prize"},
                                                                                     {"Shop/Close", "tap"},
                                                                                     {"Settings button", "tap"},
                                                                                     {"For grown-ups", "tap"},
                                                                                     {"Close question", "tap"},
                                                                                     {"Settings/Close", "tap"},
                                                                                     {"Settings button", "tap"},
                                                                                     {"For grown-ups", "tap"},
                                                                                     {"Answer 1", "tap"}}) {
    // "tap" has already been heard for earlier buttons, so only the difference counts. A button
    // that sounds twice fails as well.
    const int before = Ear::startsOf(clip);
    // The list is a path through the windows: a later button is there only if the earlier taps
    // have worked. Without this one the test cannot go on.
    ASSERT_TRUE(findObject(button)) << button;
    hand.tap(*findObject(button));
    run(0.1);
    EXPECT_EQ(Ear::startsOf(clip), before + 1) << button;
    // Gives the window time to finish opening or closing before the next tap.
    run(1);
  }
}

TEST_F(SoundsTest, ALostBallIsHeard) {
  play("Golf");
  auto& golf = *Golf::GameManager::Instance;
  // The ball has to be in play before it can be lost.
  ASSERT_TRUE(runUntil([&] { return golf.IsBallInPlay(); }, 60));
  golf.OnBallFallIntoLava();
  frame();
  EXPECT_GT(Ear::volumeOf("jumper-fall"), 0.5f);
}

TEST_F(SoundsTest, RaftsDoNotClatter) {
  SavedData::Init();
  SavedData::SetInt("Unlocked_Animal_cat", AnimalManager::Adult);
  play("PetsRacing");
  ASSERT_TRUE(runUntil([] { return PetsRacing::GameManager::Instance->gameStarted; }, 10));
  run(30);
  // The lower limit shows that rafts do bump, so that silence does not pass. The upper one allows
  // less than one bump a second over the 30 seconds.
  EXPECT_GT(Ear::startsOf("raft-bump"), 3);
  EXPECT_LE(Ear::startsOf("raft-bump"), 25);
}

// The player must not have to change the volume between the house, a story and a game.
TEST_F(SoundsTest, AllMusicIsEquallyLoud) {
  play("_StartScene");
  std::set<std::string> clips;
  for (auto& folder : {"scenes", "templates"})
    for (auto& file : Content::all(folder, {".json"})) collectMusic(Content::readJson(file), clips);
  // Should collectMusic no longer recognise the music, the loop below would have nothing to
  // compare and would pass. This line fails then.
  EXPECT_GE(clips.size(), 14u);
  const double house = loudness("calm").whole();
  // The house's "calm" is the measure for all others, which may be louder or quieter by 1 at most.
  for (auto& clip : clips) EXPECT_NEAR(loudness(clip).whole(), house, 1) << clip;
}

TEST_F(SoundsTest, WhoWaitsCallsNoLouderThanTheMusicAndHintsAreHeardAboveIt) {
  play("_StartScene");
  // One value is the upper limit for the calls and the lower limit for the hint. Whoever changes
  // the volume of "calm" moves both: louder music can cover the hint, and quieter music lets the
  // calls stand out.
  const double music = loudness("calm").loudestMoment();
  for (auto& call : {"egg-ready1", "egg-ready2", "guide-calls1", "guide-calls2", "baby-hungry1", "baby-hungry2"})
    EXPECT_LT(loudness(call).loudestMoment(), music) << call;
  EXPECT_GT(loudness("hint").loudestMoment(), music);
}
