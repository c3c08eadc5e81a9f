/*
 * Plays sounds through an output that makes no noise and checks which voices it would hear, how
 * loud and for how long. A test starts sources, lets time pass with frame() or run(), then reads
 * the output's `heard` or asks the source itself. The voices are brought up to date in a frame,
 * whereas isPlaying() is often asked without one. The mixer tests build on the same fixture and
 * add groups, whose gains multiply into the volume of a voice.
 */
#include <cmath>

#include "engine/audio/Audio.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Listener.h"
#include "engine/audio/SilentOutput.h"
#include "engine/data/Content.h"
#include "engine/draw/Camera.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/testkit/GameTest.h"

namespace engine {
namespace {

// The clip is mono with 8000 samples a second, so 2 seconds make 16000 samples. Rounding keeps a
// product just below a whole number from losing a sample.
std::shared_ptr<AudioClip> clipOf(float seconds, const std::string& name = "clip") {
  return std::make_shared<AudioClip>(name, 8000, 1, AudioClip::Samples(static_cast<std::size_t>(std::lround(seconds * 8000))));
}

class AudioTest : public GameTest {
 protected:
  AudioTest() {
    auto silent = std::make_unique<SilentOutput>();
    // The pointer has to be taken before the move, which leaves `silent` empty. It is good only as
    // long as Audio keeps this output.
    output = silent.get();
    Audio::use(std::move(silent));
  }

  // Each source gets an object of its own, so a test can move, switch off or destroy one without
  // touching the others.
  Ref<AudioSource> source(std::shared_ptr<AudioClip> clip, glm::vec3 place = {0, 0, 0}) {
    auto made = SceneObject::create("source")->add<AudioSource>();
    made->clip = std::move(clip);
    made->transform->setPosition(place);
    return made;
  }
  // Needs at least one voice in `heard`, since the end of an empty container is no entry to read.
  const SilentOutput::Heard& last() { return output->heard.rbegin()->second; }

  SilentOutput* output;
};

TEST_F(AudioTest, ASoundTakesItsLengthInUnscaledTime) {
  // If sounds followed the game's time scale, a clip of 1 second would take 4 seconds here and the
  // checks below would fail.
  Time::setScale(0.25f);
  auto plain = source(clipOf(1)), fast = source(clipOf(1)), late = source(clipOf(1));
  // At pitch 4 the clip of 1 second lasts 0.25 seconds, so it still plays after 0.2 and has ended
  // after 0.3.
  fast->pitch = 4;
  plain->play();
  fast->play();
  late->playDelayed(0.5f);
  // A frame without length hands the voices to the output while no time passes. Only two are
  // heard, as `late` still waits.
  frame(0);
  EXPECT_EQ(output->heard.size(), 2u);
  run(0.2);
  EXPECT_TRUE(fast->isPlaying());
  run(0.1);
  EXPECT_FALSE(fast->isPlaying());
  // Now 0.95 seconds have passed, just short of the end of `plain`. `late` began at 0.5 and so
  // ends at 1.5, which the last two runs approach from 1.45.
  run(0.65);
  EXPECT_TRUE(plain->isPlaying());
  EXPECT_EQ(output->heard.size(), 2u);  // `late` has begun, and `fast` has ended
  run(0.05);
  EXPECT_FALSE(plain->isPlaying());
  run(0.45);
  EXPECT_TRUE(late->isPlaying());
  run(0.05);
  EXPECT_FALSE(late->isPlaying());
  EXPECT_TRUE(output->heard.empty());
}

TEST_F(AudioTest, ALoopGoesOnUntilItIsNoLoopAnyMore) {
  auto music = source(clipOf(1));
  music->loop = true;
  music->play();
  // After 5.5 seconds the clip of 1 second is halfway through its sixth round. Once `loop` is off
  // only that round is finished, at most 0.5 seconds more, which the run of 0.6 covers.
  run(5.5);
  EXPECT_TRUE(music->isPlaying());
  EXPECT_TRUE(last().loop);
  music->loop = false;
  frame();
  EXPECT_FALSE(last().loop);
  run(0.6);
  EXPECT_FALSE(music->isPlaying());
}

TEST_F(AudioTest, OneShotsOverlapAndSurviveAnotherClip) {
  auto camera = source(clipOf(1, "music"));
  camera->play();
  camera->playOneShot(clipOf(2, "pop"));
  frame();
  camera->playOneShot(clipOf(2, "pop"));
  frame();
  EXPECT_EQ(output->heard.size(), 3u);
  // Another clip ends the source's own sound, "music", but not its one-shots. Of the three voices
  // the two "pop" remain, and they alone keep isPlaying() true.
  camera->clip = clipOf(1, "other");
  frame();
  ASSERT_EQ(output->heard.size(), 2u);
  EXPECT_EQ(last().clip->name(), "pop");
  EXPECT_TRUE(camera->isPlaying());
  run(2);
  EXPECT_FALSE(camera->isPlaying());
}

TEST_F(AudioTest, SoundsEndWithTheirObjectAndDoNotStartOnAnInactiveOne) {
  auto off = source(clipOf(9)), gone = source(clipOf(9)), disabled = source(clipOf(9));
  // Three sources get the same long clip, so that none can end by itself during the test. Each is
  // then silenced in another way: by an inactive object, a disabled component and a destroyed
  // object.
  for (auto& each : {off, gone, disabled}) each->play();
  frame();
  EXPECT_EQ(output->heard.size(), 3u);
  off->object->setActive(false);
  disabled->setEnabled(false);
  destroy(gone->object);
  frame();
  EXPECT_TRUE(output->heard.empty());
  // A play on an inactive object is dropped, not kept for later. That is why `playOnWake` has to
  // be set before the object is switched on again; the sound then starts at once, without a frame.
  off->play();
  off->playOneShot(clipOf(1));
  EXPECT_FALSE(off->isPlaying());
  off->playOnWake = true;
  off->object->setActive(true);
  EXPECT_TRUE(off->isPlaying());
}

// The camera stands at z -10 and sees 10 units to each side, so the far edges of the floor are 17.205 units away.
TEST_F(AudioTest, SoundsFadeWithTheDistanceToTheCamera) {
  auto camera = SceneObject::create("camera")->add<Camera>();
  camera->transform->setPosition({0, 0, -10});
  auto near = source(clipOf(9));
  // The farther key is added first, so the expected volumes hold only if the curve does not depend
  // on the order of adding.
  near->rolloff.add({19.205f, 0});
  near->rolloff.add({17.205f, 1});
  near->maxDistance = 19.205f;
  near->volume = 0.5f;
  near->play();
  const struct {
    // At 18.205 the distance is halfway between the two keys, so the curve gives 0.5, and with the
    // source's volume of 0.5 that makes 0.25. A blend of 0 ignores the distance; at 300 a blend of
    // 0.5 lies midway between full and silent, again 0.25.
    float distance, blend, volume;
  } cases[] = {{10, 1, 0.5f}, {17.2f, 1, 0.5f}, {18.205f, 1, 0.25f}, {19.205f, 1, 0}, {300, 1, 0}, {300, 0, 0.5f}, {300, 0.5f, 0.25f}};
  for (auto& c : cases) {
    // The camera stands at z -10, so z = distance - 10 puts the source exactly that far away, for
    // example z 0 for 10.
    near->transform->setPosition({0, 0, c.distance - 10});
    near->spatialBlend = c.blend;
    frame();
    EXPECT_NEAR(last().volume, c.volume, 0.001f) << c.distance << " " << c.blend;
  }
  near->spatialBlend = 1;
  near->transform->setPosition({-3, 0, 0});
  frame();
  EXPECT_LT(last().pan, 0);
  // The listener's volume silences the voice but does not remove it: last() still needs an entry
  // to read.
  Listener::setVolume(0);
  frame();
  EXPECT_EQ(last().volume, 0);
}

// The music, "a" and "b" fill the three voices. When "c" comes, the music is the oldest but loops,
// so "a" has to go.
TEST_F(AudioTest, WithoutAFreeVoiceTheOldestSoundThatPlaysOnceFallsSilent) {
  output->voices = 3;
  auto music = source(clipOf(1, "music"));
  music->loop = true;
  music->play();
  // One-shots bring their own clip, so the source needs none.
  auto effects = source(nullptr);
  for (auto* name : {"a", "b", "c"}) {
    effects->playOneShot(clipOf(1, name));
    frame();
  }
  std::string heard;
  for (auto& [voice, sound] : output->heard) heard += sound.clip->name() + " ";
  EXPECT_EQ(heard, "music b c ");
  EXPECT_TRUE(effects->isPlaying());
}

// Both a pause and a suspension reach the output at once, without a frame in between.
TEST_F(AudioTest, NothingSoundsWhileTheGameIsPaused) {
  Engine::setPaused(true, "test");
  EXPECT_TRUE(output->paused);
  Engine::setPaused(false, "test");
  EXPECT_FALSE(output->paused);
  Engine::suspend();
  EXPECT_TRUE(output->paused);
  Engine::resume();
  EXPECT_FALSE(output->paused);
}

// A data asset with nothing but a reference to a group, to try how a text such as "LateMixer/SFX"
// becomes the group itself.
struct Jingle : DataAsset {
  Ref<AudioGroup> group;
  static void describe(Type<Jingle>& type) { type.field("group", &Jingle::group); }
};

class MixerTest : public AudioTest {
 protected:
  // The mixer below is made before this body runs, thus before Jingle is registered. That works
  // because its JSON asks only for the type AudioMixer.
  MixerTest() { Types::add<Jingle>("Jingle"); }
  // "Steps" has no parameter, so by name it can be changed only through the groups above it. The
  // music starts at -200, below the lowest value a mixer reports.
  Ref<AudioMixer> mixer = DataAssets::add(Json::parse(R"({"type": "AudioMixer", "name": "TestMixer", "groups": [
    {"path": "Master", "parameter": "All"},
    {"path": "Master/SFX", "parameter": "SFXVolume"},
    {"path": "Master/SFX/Steps"},
    {"path": "Master/Music", "parameter": "MusicVolume", "volume": -200}]})"))
                              .as<AudioMixer>();
};

TEST_F(MixerTest, AGroupCarriesWhatIsBelowIt) {
  auto steps = source(clipOf(9));
  steps->group = mixer->findGroups("Steps").at(0);
  steps->play();
  // Half the amplitude is 20 * log10(0.5), about -6.02 decibels. The source sits in "Steps" and so
  // gets the 0.5 of "SFX", and later also the 0.5 of "Master", together 0.25.
  EXPECT_TRUE(mixer->set("SFXVolume", AudioMixer::decibels(0.5f)));
  EXPECT_NEAR(*mixer->get("SFXVolume"), -6.02f, 0.001f);
  frame();
  EXPECT_NEAR(last().volume, 0.5f, 1e-5f);
  mixer->set("All", AudioMixer::decibels(0.5f));
  frame();
  EXPECT_NEAR(last().volume, 0.25f, 1e-5f);
  // The path of "Steps" contains "SFX" as well, yet the group of that name has to come first.
  EXPECT_EQ(mixer->findGroups("SFX").at(0)->path, "Master/SFX");
  EXPECT_EQ(mixer->findGroups("").size(), 4u);
}

TEST_F(MixerTest, WhatIsNoVolumeIsSilence) {
  EXPECT_EQ(mixer->get("MusicVolume"), -80);
  for (float decibels : {-INFINITY, NAN, -80.0f, -1000.0f}) {
    // Going back to 0 in each round keeps the result of the round before from passing the check.
    // The gain at -80 has to be exactly 0, though the formula for decibels would give 0.0001.
    mixer->set("SFXVolume", 0);
    mixer->set("SFXVolume", decibels);
    EXPECT_EQ(mixer->get("SFXVolume"), -80);
    EXPECT_EQ(mixer->group("Master/SFX/Steps")->gain(), 0);
  }
  // Two calls with an unknown name lead to one warning between them; the first returns false and
  // the second an empty value.
  EXPECT_FALSE(mixer->set("Volume", 0));
  EXPECT_FALSE(mixer->get("Volume"));
  EXPECT_EQ(logged(LogType::Warning, "\"Volume\""), 1);
}

// A group is found whether the file that names it is read before or after the file of its mixer.
TEST_F(MixerTest, ContentNamesGroupsAfterTheirMixer) {
  Content::put("assets/a.json", R"({"type": "Jingle", "name": "early", "group": "LateMixer/SFX"})");
  Content::put("assets/b.json", R"({"type": "AudioMixer", "name": "LateMixer", "groups": [{"path": "All"}, {"path": "SFX"}]})");
  Content::put("assets/c.json", R"({"type": "Jingle", "name": "late", "group": "LateMixer/SFX"})");
  Content::put("assets/d.json", R"({"type": "Jingle", "name": "lost", "group": "LateMixer/Steps"})");
  // The error has to be announced before loadAll(), which logs it. The asset "lost" is still
  // loaded, only without a group.
  expectError("mixer LateMixer has no group \"Steps\"");
  DataAssets::loadAll();
  const auto group = DataAssets::find<AudioMixer>("LateMixer")->findGroups("SFX").at(0);
  EXPECT_EQ(DataAssets::find<Jingle>("early")->group, group);
  EXPECT_EQ(DataAssets::find<Jingle>("late")->group, group);
  EXPECT_FALSE(DataAssets::find<Jingle>("lost")->group);
}

TEST_F(MixerTest, BothMixersOfTheGameHaveItsTwoVolumes) {
  Content::setFolder(projectFolder() + "/content");
  // Kept in a variable, because the loop goes through the items of this value and needs it alive
  // until the end.
  const auto mixers = Content::readJson(Content::find("assets/mixers.json", {}));
  for (auto& json : mixers.items()) DataAssets::add(json);
  for (auto* name : {"MainMixer", "StoryTimeMixer"}) {
    const auto own = DataAssets::find<AudioMixer>(name);
    // Stops the test here if the mixer is missing, since the next lines use it.
    ASSERT_TRUE(own) << name;
    EXPECT_TRUE(own->set("SFXVolume", 0) && own->set("MusicVolume", 0));
    EXPECT_EQ(own->findGroups("SFX").size(), 1u);
  }
}

}  // namespace
}  // namespace engine
