/*
 * Turns recipes in JSON into clips and measures their samples: pitch by counting waves, loudness
 * by the highest peak, brightness by the steps between samples. Each recipe goes through Content
 * and Resources, the way a sound is found by its name. Errors have to be announced with
 * expectError() before the recipe that causes them is cooked. The last test loads the recipes from
 * the project's own content folder instead.
 */
#include <algorithm>
#include <cmath>

#include "engine/audio/SoundRecipe.h"
#include "engine/data/Content.h"
#include "engine/platform/ProjectFolder.h"
#include "engine/testkit/GameTest.h"

namespace engine {
namespace {

class SoundRecipeTest : public GameTest {
 protected:
  std::shared_ptr<AudioClip> cook(const std::string& recipe) {
    // A new name for each recipe, so that no clip loaded earlier is returned for it. The names
    // count from s1 within a test, which is how an error can be expected for "s4.sound".
    const auto name = "s" + std::to_string(++count_);
    Content::put("sounds/" + name + ".sound", recipe);
    return Resources::load<AudioClip>(name);
  }

  // The pitch in Hertz: how often a second the wave crosses zero upwards.
  static float pitchBetween(const AudioClip& clip, float from, float to) {
    const auto& s = clip.samples();
    // Silence gives 0, because no sample in it is below zero. Over 0.4 seconds a tone of 220 Hertz
    // rises 88 times, and one rise more or less changes the result by 2.5, hence the tolerance of
    // 4 in the tests.
    int rises = 0;
    for (auto i = std::size_t(from * clip.rate()); i + 1 < std::size_t(to * clip.rate()); ++i) rises += s[i] < 0 && s[i + 1] >= 0;
    return static_cast<float>(rises) / (to - from);
  }
  static int peakOf(const AudioClip& clip) {
    int peak = 0;
    for (int sample : clip.samples()) peak = std::max(peak, std::abs(sample));
    return peak;
  }

 private:
  int count_ = 0;
};

TEST_F(SoundRecipeTest, NotesFollowOneAnother) {
  // At half a second a beat, A3 fills 0 to 0.5, A4 0.5 to 1, the rest 1 to 2 and A5 2 to 3; the
  // bar line takes no time. The measured stretches keep clear of the borders, where two notes
  // could mix.
  const auto clip = cook(R"({"tones": [{"beat": 0.5, "notes": "A3 A4 | -:2 A5:2"}]})");
  EXPECT_NEAR(clip->length(), 3.03f, 0.01f);
  EXPECT_NEAR(pitchBetween(*clip, 0.05f, 0.45f), 220, 4);
  EXPECT_NEAR(pitchBetween(*clip, 0.55f, 0.95f), 440, 4);
  EXPECT_EQ(pitchBetween(*clip, 1.1f, 1.9f), 0);
  EXPECT_NEAR(pitchBetween(*clip, 2.05f, 2.95f), 880, 4);
}

TEST_F(SoundRecipeTest, APitchGlidesByEqualRatios) {
  const auto clip = cook(R"({"tones": [{"length": 2, "pitch": [[0, 200], [2, 800]]}]})");
  // Halfway from 200 to 800 by equal ratios is 400, twice the one and half the other. A glide by
  // equal steps would be at 500.
  EXPECT_NEAR(pitchBetween(*clip, 0.9f, 1.1f), 400, 10);
}

// An "a" is bright, an "u" is dark; the pitch is the same.
TEST_F(SoundRecipeTest, AVoiceGlidesThroughItsVowels) {
  const auto clip = cook(R"({"tones": [{"wave": "voice", "vowels": "ua", "pitch": 200, "length": 1}]})");
  // Sums the steps between neighbouring samples and divides them by the sum of the sizes, so
  // loudness cancels out. High overtones make the wave steeper and the result larger. It reads
  // sample i + 1, so the clip has to reach at least one sample beyond `to`.
  const auto roughness = [&](float from, float to) {
    double steps = 0, size = 0;
    for (auto i = std::size_t(from * Tone::kRate); i < std::size_t(to * Tone::kRate); ++i) {
      steps += std::abs(clip->samples()[i + 1] - clip->samples()[i]);
      size += std::abs(clip->samples()[i]);
    }
    return steps / size;
  };
  EXPECT_GT(roughness(0.9f, 1), 1.4 * roughness(0.05f, 0.15f));
}

// However many tones a recipe mixes, no sample is clipped, and the clip begins and ends quietly.
TEST_F(SoundRecipeTest, NoRecipeIsDistortedOrClicks) {
  const auto clip = cook(R"({"volume": 0.5, "echo": [0.01, 0.8], "length": 0.3, "tones": [
    {"wave": "saw", "length": 1, "volume": 50}, {"wave": "square", "length": 1, "volume": 50}, {"wave": "noise", "length": 1}]})");
  // The tones together are far louder than a clip can hold, so the mix has to be scaled down: the
  // peak lands at the recipe's volume, 0.5 of 32767. The length of 0.3 cuts all tones short, yet
  // the last sample has to be quiet.
  EXPECT_NEAR(peakOf(*clip), 32767 / 2, 2);
  EXPECT_NEAR(clip->length(), 0.3f, 0.001f);
  EXPECT_LT(std::abs(clip->samples().front()), 300);
  EXPECT_LT(std::abs(clip->samples().back()), 300);
}

TEST_F(SoundRecipeTest, ALoopHasNoSeam) {
  const auto clip = cook(R"({"loop": true, "tones": [{"beat": 0.5, "notes": "A4 C5", "release": 0.4}]})");
  const auto& s = clip->samples();
  // Two notes of 0.5 seconds make exactly 1. The release of 0.4 must not lengthen the clip, or the
  // loop would lose its beat.
  EXPECT_EQ(clip->length(), 1);
  // The largest step within the clip is the measure: the jump from the last sample back to the
  // first must not exceed it, or each round would click.
  int steepest = 0;
  for (std::size_t i = 1; i < s.size(); ++i) steepest = std::max(steepest, std::abs(s[i] - s[i - 1]));
  EXPECT_LE(std::abs(s.front() - s.back()), steepest);
  EXPECT_LT(std::abs(s.front()), steepest);
}

TEST_F(SoundRecipeTest, WhatIsWrongIsToldAndTheRestIsUsed) {
  // A wrong note and an unknown field are only reported, and C4 still makes a clip. The three
  // recipes after it give none: no tones, a length beyond the limit, and text that is no JSON.
  expectError("there is no note \"H4\"");
  expectError("no field \"colour\"");
  EXPECT_TRUE(cook(R"({"tones": [{"notes": "H4 C4", "colour": 1}]})"));
  expectError("it has no tones");
  EXPECT_FALSE(cook("{}"));
  expectError("from 0 to 120 seconds");
  EXPECT_FALSE(cook(R"({"tones": [{"length": 1e9}]})"));
  expectError("s4.sound");
  EXPECT_FALSE(cook("pling!"));
}

// Every recipe of the game can be read, and none is too quiet or too loud.
TEST_F(SoundRecipeTest, EveryRecipeOfTheGameIsSound) {
  Content::setFolder(projectFolder() + "/content");
  const auto files = Content::all("sounds", {".sound"});
  // Without this check an empty folder would pass, as the loop would have nothing to look at.
  EXPECT_GE(files.size(), 5u);
  for (auto& file : files) {
    const auto clip = AudioClip::load(file);
    ASSERT_TRUE(clip) << file;
    EXPECT_GT(clip->length(), 0.03f) << file;
    EXPECT_GT(peakOf(*clip), 3000) << file;
  }
}

}  // namespace
}  // namespace engine
