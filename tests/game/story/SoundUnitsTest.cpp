/*
 * Tells stories that start, change and end sounds, and checks both how long each unit holds the
 * story and what is left to hear. Sounds are found by counting the living sound objects that carry
 * a clip of a given name, fades by reading the levels of the mixers. The tests also cover clips
 * that do not exist, sounds that are gone before a unit reaches them, and a stop that comes before
 * its start.
 */
#include "game/backbone/sounds/SoundManager.h"
#include "game/story/StoryTimeManager.h"
#include "tests/game/story/TellingHouse.h"

using namespace nibbets;

// What stories do with sounds.
class SoundUnitsTest : public TellingHouse {
 protected:
  // Gives a number instead of yes or no, so a sound started twice shows up as 2. Sources without a
  // clip are skipped before the name is asked for.
  static auto playing(const std::string& clip) {
    const auto sounds = findAll<SoundObject>();
    return std::count_if(sounds.begin(), sounds.end(), [&](auto& sound) { return sound->source->clip && sound->source->clip->name() == clip; });
  }
  static float level(const Ref<AudioMixer>& mixer) { return mixer->get("MusicVolume").value(); }

  SoundUnitsTest() { wind.name = "jumper-wind"; }
  // A member and not a local, so its address stays valid for the whole test.
  SoundItem wind;
};

TEST_F(SoundUnitsTest, EachDoesItsWorkAndThenTheStoryGoesOn) {
  const auto sound = SoundManager::Play(&wind, true);
  const auto& sounds = *SoundManager::Instance;
  struct Case {
    const char *unit, *in;
    double seconds;
    std::function<bool()> done;
  };
  // The cases share one sound and run in this order: pitch and volume need it alive, and the first
  // destroy makes "$sound" a dead reference for the cases after it. A target position of 12 gives
  // a pitch of 2, as twelve semitones make an octave. The fades undo each other, main mixer
  // against story mixer. Changing the volume of a sound that is gone still takes its one second,
  // while a missing clip takes no time.
  const std::vector<Case> cases = {
      {"Change Pitch", R"("Sound Object": "$sound", "Start Position": -12, "Target Position": 12)", 1,
       [&] { return std::abs(sound->pitch() - 2) < 0.01f; }},
      {"Change Volume", R"("Sound Object": "$sound", "Target Volume": 0.25, "Time": 0.5)", 0.5, [&] { return sound->volume() == 0.25f; }},
      {"Fade Out Main Sound", "", 1, [&] { return level(sounds.mainMixer) < -70 && level(sounds.storyTimeMixer) > -1; }},
      {"Fade In Main Sound", "", 1, [&] { return level(sounds.mainMixer) > -1 && level(sounds.storyTimeMixer) < -70; }},
      {"Play Sound For Action", R"("Sound": {"name": "tick"}, "Time": 0.7)", 0.7, [&] { return playing("tick") == 0; }},
      {"Play Sound Once Action", R"("Sound": {"name": "tick"})", 0.1, [&] { return playing("tick") == 0; }},
      {"Destroy Sound Object", R"("Sound Object": "$sound")", 0, [&] { return !sound; }},
      // The sound may have ended before the story reaches this unit.
      {"Destroy Sound Object", R"("Sound Object": "$sound")", 0, [] { return true; }},
      {"Change Volume", R"("Sound Object": "$sound")", 1, [] { return true; }},
      {"Play Sound Once Action", R"("Sound": {"name": "nowhere"})", 0, [] { return true; }},
  };
  for (auto& [unit, in, seconds, done] : cases) {
    SCOPED_TRACE(unit);
    EXPECT_NEAR(secondsTillEnd(tellOne(unit, in, {{"sound", sound}})), seconds, 0.1);
    // The result is looked at one frame after the end, so that work put off within a frame is
    // counted too.
    frame();
    EXPECT_TRUE(done());
  }
}

TEST_F(SoundUnitsTest, ASoundComesFromWhereTheStorySaysUntilTheStoryIsOver) {
  const auto thing = SceneObject::create("thing");
  thing->transform->setPosition({3, 0, 0});
  // Tells a story that keeps the unit's "Sound Object" output in a variable, and returns that
  // sound, or null if the variable holds none. No time is run in here, so the unit has to complete
  // as soon as the sound has begun.
  const auto place = [&](const std::string& how) {
    const auto story = tell(R"({"start": {"unit": "Start", "out": {"Out": "play"}},
      "play": {"unit": "Play Sound Object", "in": {"Sound": {"name": "jumper-wind"})" +
                                how + R"(}, "out": {"OnComplete": "keep"}},
      "keep": {"unit": "Set Variable", "name": "playing", "in": {"Value": "play.Sound Object"}}})",
                            {{"thing", thing}});
    return story->variable("playing")->value.as<Ref<SoundObject>>().value_or(nullptr);
  };
  const auto staying = place(R"(, "Location": "$thing")"), following = place(R"(, "Location": "$thing", "Follow Transform": true)"),
             everywhere = place("");
  // The thing moves from 3 to 5 after the sounds have begun: one stays behind at 3, the other goes
  // along without a frame in between.
  thing->transform->setPosition({5, 0, 0});
  EXPECT_EQ(staying->transform->position().x, 3);
  EXPECT_EQ(following->transform->position().x, 5);
  EXPECT_TRUE(everywhere);
  EXPECT_EQ(StoryTimeManager::Instance->storyTimeSounds.size(), 3u);
}

// The seconds count from "Stop". Without a beat the sound ends at once.
TEST_F(SoundUnitsTest, ASoundThatGoesRoundAndRoundEndsAsTheStorySays) {
  struct Case {
    const char* how;
    double seconds;
  };
  // At 30 beats a minute a beat lasts 2 seconds. "Stop" comes after 0.2 seconds, and 0.3 more lead
  // to 0.5, a quarter of that beat. A fade without a time ends at once, like a beat stop without a
  // beat.
  for (auto& [how, seconds] : std::vector<Case>{{R"("Stop Type": "Instant")", 0},
                                                {R"("Stop Type": "FadeOut", "fade time": 0.5)", 0.5},
                                                {R"("Stop Type": "FadeOut")", 0},
                                                {R"("Stop Type": "BPMStop", "BPM": 30)", 0.3},
                                                {R"("Stop Type": "BPMStop")", 0}}) {
    SCOPED_TRACE(how);
    const auto story = tell(
        R"({"start": {"unit": "Start", "out": {"Out": "play.Start"}}, "now": {"unit": "Custom Event", "name": "stop", "out": {"Out": "play.Stop"}},
      "play": {"unit": "Play Sound Until Action", "in": {"Sound": {"name": "jumper-wind"}, )" +
        std::string(how) + R"(}, "out": {"OnComplete": "end"}},
      "end": {"unit": "Set Variable", "name": "ended", "in": {"Value": true}}})");
    // The case with a beat depends on this length; a longer run would change its expected seconds.
    run(0.2);
    EXPECT_EQ(playing("jumper-wind"), 1);
    story->triggerCustomEvent("stop");
    EXPECT_NEAR(secondsTillEnd(story), seconds, 0.05);
    frame();
    // The count must be back at 0, or the next round would find two sounds instead of one.
    EXPECT_EQ(playing("jumper-wind"), 0);
  }
}

TEST_F(SoundUnitsTest, ASoundWithoutAClipHoldsNoStoryUp) {
  expectError("nowhere is missing the sound clip!");
  // The three seconds asked for are dropped, since there is nothing to hear.
  EXPECT_NEAR(secondsTillEnd(tellOne("Play Sound For Action", R"("Sound": {"name": "nowhere"}, "Time": 3)")), 0, 0.05);
  const auto story = tell(R"({"start": {"unit": "Start", "out": {"Out": ["play.Start", "play.Stop"]}},
    "play": {"unit": "Play Sound Until Action", "in": {"Sound": {"name": "nowhere"}}, "out": {"OnComplete": "end"}},
    "end": {"unit": "Set Variable", "name": "ended", "in": {"Value": true}}})");
  EXPECT_TRUE(hasEnded(story));
}

TEST_F(SoundUnitsTest, WhatIsEndedBeforeItBeginsIsNeverHeard) {
  // Both ports are fed from one output, "play.Stop" first. The unit has to complete, and the start
  // that follows must not begin the sound.
  const auto story = tell(R"({"start": {"unit": "Start", "out": {"Out": ["play.Stop", "play.Start"]}},
    "play": {"unit": "Play Sound Until Action", "in": {"Sound": {"name": "jumper-wind"}}, "out": {"OnComplete": "end"}},
    "end": {"unit": "Set Variable", "name": "ended", "in": {"Value": true}}})");
  EXPECT_TRUE(hasEnded(story));
  EXPECT_EQ(playing("jumper-wind"), 0);
}
