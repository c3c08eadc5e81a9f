/*
 * Plays clips through the real output in real time, then measures the sound file that the audio
 * library has written. Each playing test opens its card in an inner block, so that the card is
 * closed before recorded() reads the file. The time that let() reports is compared with the time
 * in which sound was heard, which keeps the tests independent of the machine's speed. The last
 * test plays nothing and only loads files, whole and broken ones.
 */
#include <sndfile.h>

#include <chrono>
#include <cmath>
#include <fstream>
#include <thread>

#include "engine/audio/OpenAlOutput.h"
#include "engine/audio/SoundFile.h"
#include "engine/testkit/GameTest.h"

namespace engine {
namespace {

constexpr int kRate = 44100;

// A sine of 440 Hertz, about 100 samples for each wave. Its peak of 16000 is a little less than
// half of the largest sample value, which the loudness checks rely on.
AudioClip::Samples tone(float seconds) {
  AudioClip::Samples samples(static_cast<std::size_t>(seconds * kRate));
  for (std::size_t i = 0; i < samples.size(); ++i)
    samples[i] = static_cast<std::int16_t>(16000 * std::sin(static_cast<float>(i) * 440 * 6.2832f / kRate));
  return samples;
}

// Plays real sounds. The audio library's "wave" driver stands in for the sound card and writes what it would play into a file.
class OpenAlOutputTest : public GameTest {
 protected:
  // The audio library reads its settings only once in a process, so all tests share one file.
  static std::string cardFile() {
    // Static, so the folder stays until the process ends and each test finds the same path.
    static const TemporaryFolder place;
    // Runs once. The stream is a temporary and closes at the end of its statement, so the settings
    // are complete on disk before the variable points to them.
    static const bool chosen = [] {
      std::ofstream(place.path + "/card.conf") << "drivers = wave\nchannels = stereo\n[wave]\nfile = " << place.path << "/card.wav\n";
      return setenv("ALSOFT_CONF", (place.path + "/card.conf").c_str(), 1) == 0;
    }();
    return chosen ? place.path + "/card.wav" : "";
  }
  // Set while the fixture is built, hence before a test body can open a card and make the library
  // read its settings.
  const std::string card_ = cardFile();

  // Returns the seconds that really passed, since a busy machine takes longer.
  static double let(AudioOutput& card, double seconds) {
    const auto start = std::chrono::steady_clock::now();
    std::chrono::duration<double> passed{0};
    while (passed.count() < seconds) {
      std::this_thread::sleep_for(std::chrono::milliseconds(20));
      // Takes the place of the game's frames, about every 20 milliseconds, so the output gets its
      // regular call while a voice plays.
      card.endFrame();
      passed = std::chrono::steady_clock::now() - start;
    }
    return passed.count();
  }
  // The loudness of the left and the right side, and for how long anything was heard.
  struct Recording {
    double left = 0, right = 0, seconds = 0;
  };
  Recording recorded() {
    SF_INFO info{};
    auto* file = sf_open(card_.c_str(), SFM_READ, &info);
    if (!file) throw std::runtime_error("the card wrote nothing");
    std::vector<float> samples(static_cast<std::size_t>(info.frames * info.channels));
    sf_read_float(file, samples.data(), info.frames * info.channels);
    sf_close(file);
    Recording result;
    // Left and right samples alternate, as the settings ask for stereo. A step of 2 would mix up
    // the sides with another number of channels.
    for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
      result.left = std::max<double>(result.left, std::abs(samples[i]));
      result.right = std::max<double>(result.right, std::abs(samples[i + 1]));
      // A pair counts as heard if both sides together exceed 0.01, and it adds the length of one
      // frame. The few quiet samples where a wave crosses zero are left out, which the tolerance
      // of the tests allows for.
      result.seconds += std::abs(samples[i]) + std::abs(samples[i + 1]) > 0.01 ? 1.0 / info.samplerate : 0;
    }
    return result;
  }
};

TEST_F(OpenAlOutputTest, AVoiceIsHeardFromItsSideUntilItIsStopped) {
  double played = 0;
  {
    OpenAlOutput card;
    // The tone lasts 0.2 seconds but is awaited for 0.4, so it has to loop. Its peak of about 0.49
    // at volume 0.5 gives the 0.25 expected on the left.
    const auto voice = card.start(std::make_shared<AudioClip>("tone", kRate, 1, tone(0.2f)), 0, {0.5f, -0.7f, 1, true});
    played = let(card, 0.4);
    card.stop(voice);
    // Keeps the card open after the stop. A voice that went on would be heard for about 0.7
    // seconds instead of 0.4.
    let(card, 0.3);
  }
  const auto heard = recorded();
  EXPECT_GT(heard.left, 2 * heard.right);
  EXPECT_NEAR(heard.left, 0.25, 0.1);
  EXPECT_NEAR(heard.seconds, played, 0.15);
}

TEST_F(OpenAlOutputTest, ALongRecordingIsReadWhileItPlays) {
  SoundFile::write(folder.path + "/long.wav", kRate, 1, tone(13));
  const auto clip = AudioClip::load(folder.path + "/long.wav");
  // No samples in memory means that the clip is read from its file during play; its length is
  // known all the same.
  EXPECT_TRUE(clip->samples().empty());
  EXPECT_NEAR(clip->length(), 13, 0.001f);
  double played = 0;
  {
    OpenAlOutput card;
    // From 12.8 only 0.2 seconds remain of the 13, so about 0.8 of the second that follows comes
    // from the clip's beginning.
    card.start(clip, 12.8, {1, 0, 1, true});  // the loop passes the clip's end and begins anew
    played = let(card, 1);
  }
  EXPECT_NEAR(recorded().seconds, played, 0.15);
}

TEST_F(OpenAlOutputTest, APauseSilencesAllVoices) {
  double played = 0;
  {
    OpenAlOutput card;
    card.start(std::make_shared<AudioClip>("tone", kRate, 1, tone(5)), 0, {});
    played = let(card, 0.2);
    card.setPaused(true);
    // This wait is not added to `played`. If the pause let sound through, about 0.8 seconds would
    // be heard instead of 0.4.
    std::this_thread::sleep_for(std::chrono::milliseconds(400));
    card.setPaused(false);
    played += let(card, 0.2);
  }
  EXPECT_NEAR(recorded().seconds, played, 0.15);
}

TEST_F(OpenAlOutputTest, FilesAreReadOrToldToBeBroken) {
  SF_INFO info{.samplerate = 48000, .channels = 2, .format = SF_FORMAT_OGG | SF_FORMAT_VORBIS};
  const auto path = folder.path + "/a.ogg";
  auto* file = sf_open(path.c_str(), SFM_WRITE, &info);
  const auto samples = tone(0.5f);
  // The count is in samples, not frames, and has to be a multiple of the two channels, so an odd
  // one is rounded down. The 22050 samples make 11025 frames, which last 0.23 seconds at 48000 a
  // second.
  sf_write_short(file, samples.data(), static_cast<sf_count_t>(samples.size()) / 2 * 2);
  sf_close(file);
  const auto clip = AudioClip::load(path);
  EXPECT_EQ(clip->channels(), 2);
  EXPECT_NEAR(clip->length(), 0.25f * kRate / 48000, 0.01f);

  // The temporary stream closes at once, so the broken file is complete when it is loaded. A file
  // that cannot be read gives no clip and a logged error that names it.
  std::ofstream(folder.path + "/broken.wav") << "RIFF....";
  expectError("broken.wav");
  EXPECT_FALSE(AudioClip::load(folder.path + "/broken.wav"));
  expectError("missing.ogg");
  EXPECT_FALSE(AudioClip::load(folder.path + "/missing.ogg"));
}

}  // namespace
}  // namespace engine
