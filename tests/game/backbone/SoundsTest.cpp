#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"
#include "game/backbone/sounds/SoundManagerData.h"
#include "tests/game/backbone/Loudness.h"
#include "tests/game/backbone/PlayingTest.h"

using namespace nibbets;

class SoundsTest : public PlayingTest {
 protected:
  static float volumeOf(const std::string& clip) {
    for (auto& [voice, sound] : dynamic_cast<SilentOutput&>(Audio::output()).heard)
      if (sound.clip->name() == clip) return sound.volume;
    return 0;
  }
  // Every `{"name": …}` in a field such as "drawingSound" or "boxClickSounds".
  static void collect(const Json& json, bool isSound, std::vector<std::string>& names) {
    if (isSound && json["name"].isText()) names.push_back(json["name"].text());
    for (auto& [field, value] : json.members()) collect(value, field.find("ound") != std::string::npos, names);
    for (auto& item : json.items()) collect(item, isSound, names);
  }
  // Every clip that follows the slider of the music.
  static void collectMusic(const Json& json, std::set<std::string>& clips) {
    if (json["group"].isText() && json["group"].text().ends_with("/Music")) clips.insert(json[json["clip"].isText() ? "clip" : "name"].text());
    for (auto& [field, value] : json.members()) collectMusic(value, clips);
    for (auto& item : json.items()) collectMusic(item, clips);
  }
  static Loudness loudness(const std::string& clip) { return Loudness(*Resources::load<AudioClip>(clip)); }
};

TEST_F(SoundsTest, EverySoundThatAThingNamesIsThere) {
  play("_StartScene");
  for (auto& folder : {"scenes", "templates", "assets"})
    for (auto& file : Content::all(folder, {".json"})) {
      std::vector<std::string> names;
      collect(Content::readJson(file), false, names);
      for (auto& name : names) EXPECT_TRUE(SoundManagerData::Instance->ClipExists(name)) << file << " names \"" << name << "\"";
    }
}

TEST_F(SoundsTest, WhatHangsOnTheWallIsHeard) {
  play("House");
  hand.tap(thing("Owl clock"));
  EXPECT_GT(volumeOf("hoot"), 0.5f);
}

// Nobody has to reach for the volume between the house, a story and a game.
TEST_F(SoundsTest, AllMusicIsEquallyLoud) {
  play("_StartScene");
  std::set<std::string> clips;
  for (auto& folder : {"scenes", "templates"})
    for (auto& file : Content::all(folder, {".json"})) collectMusic(Content::readJson(file), clips);
  EXPECT_GE(clips.size(), 14u);
  const double house = loudness("calm").whole();
  for (auto& clip : clips) EXPECT_NEAR(loudness(clip).whole(), house, 1) << clip;
}

TEST_F(SoundsTest, WhoWaitsCallsNoLouderThanTheMusicAndHintsAreHeardAboveIt) {
  play("_StartScene");
  const double music = loudness("calm").loudestMoment();
  for (auto& call : {"egg-ready1", "egg-ready2", "guide-calls1", "guide-calls2", "baby-hungry1", "baby-hungry2"})
    EXPECT_LT(loudness(call).loudestMoment(), music) << call;
  EXPECT_GT(loudness("hint").loudestMoment(), music);
}
