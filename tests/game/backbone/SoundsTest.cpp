#include "engine/audio/Audio.h"
#include "engine/audio/SilentOutput.h"
#include "game/backbone/sounds/SoundManagerData.h"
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
