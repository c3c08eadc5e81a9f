#include "engine/audio/OpenAlOutput.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <chrono>
#include <cmath>
#include <map>
#include <stdexcept>
#include <vector>

#include "engine/audio/SoundFile.h"

namespace engine {
namespace {

using Clock = std::chrono::steady_clock;

constexpr std::size_t kVoices = 64;
// How long a stopped sound is silent before it ends: longer than the card takes to follow a change of volume.
constexpr auto kFadeOut = std::chrono::milliseconds(60);
constexpr std::size_t kPiecesAhead = 6;  // of half a second each: a long recording has to go on while a scene loads
constexpr float kLoudest = 10;

}  // namespace

// One sound on the card. A short clip is given to the card as a whole, a long recording in pieces.
class OpenAlOutput::Player {
 public:
  Player(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) : clip_(std::move(clip)), recording_(clip_->open()) {
    alGenSources(1, &source_);
    alSourcei(source_, AL_SOURCE_RELATIVE, AL_TRUE);
    alSourcef(source_, AL_MAX_GAIN, kLoudest);
    if (recording_) {
      recording_->seek(fromSecond);
      loop_ = hearing.loop;
      supply();
      supply();
    } else {
      alSourcei(source_, AL_BUFFER, static_cast<ALint>(fill(clip_->samples())));
      alSourcef(source_, AL_SEC_OFFSET, static_cast<float>(fromSecond));
    }
    change(hearing);
    alSourcePlay(source_);
  }

  ~Player() {
    alSourceStop(source_);
    alSourcei(source_, AL_BUFFER, 0);
    alDeleteSources(1, &source_);
    alDeleteBuffers(static_cast<ALsizei>(buffers_.size()), buffers_.data());
  }

  Player(const Player&) = delete;

  void change(const Hearing& hearing) {
    loop_ = hearing.loop;
    alSourcef(source_, AL_GAIN, hearing.volume);
    alSourcef(source_, AL_PITCH, hearing.pitch);
    alSource3f(source_, AL_POSITION, hearing.pan, 0, -std::sqrt(1 - hearing.pan * hearing.pan));
    // Music in stereo stays in stereo unless the sound comes from one side.
    alSourcei(source_, AL_SOURCE_SPATIALIZE_SOFT, hearing.pan != 0 ? AL_TRUE : AL_AUTO_SOFT);
    if (!recording_) alSourcei(source_, AL_LOOPING, loop_);
  }

  // Makes the sound silent first and ends it a moment later: a wave that is cut off clicks.
  void fadeOut() {
    alSourcef(source_, AL_GAIN, 0);
    endsAt_ = Clock::now() + kFadeOut;
    ending_ = true;
  }

  // Lets a sound play out to its end. Only a long recording fades out if the first pieces of its next loop are
  // already queued, since those must not be heard.
  void finish() {
    if (piecesOfThisPass_ <= buffers_.size()) return fadeOut();
    ending_ = true;
  }

  bool isEnding() const { return ending_; }
  bool isOver() const { return ending_ && (Clock::now() >= endsAt_ || state() != AL_PLAYING); }

  void setPaused(bool paused) {
    if (paused && state() == AL_PLAYING) alSourcePause(source_);
    if (!paused && state() == AL_PAUSED) alSourcePlay(source_);
  }

  void keepSupplied() {
    if (!recording_ || ending_) return;
    ALint played = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &played);
    for (; played > 0; --played) {
      ALuint buffer = 0;
      alSourceUnqueueBuffers(source_, 1, &buffer);
      alDeleteBuffers(1, &buffer);
      std::erase(buffers_, buffer);
    }
    if (buffers_.size() < kPiecesAhead && supply() && state() == AL_STOPPED) alSourcePlay(source_);
  }

 private:
  ALint state() const {
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    return state;
  }

  ALuint fill(const AudioClip::Samples& samples) {
    ALuint buffer = 0;
    alGenBuffers(1, &buffer);
    buffers_.push_back(buffer);
    alBufferData(buffer, clip_->channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16, samples.data(),
                 static_cast<ALsizei>(samples.size() * sizeof samples[0]), clip_->rate());
    return buffer;
  }

  bool supply() {
    const auto size = static_cast<std::size_t>(clip_->rate() / 2);
    auto samples = recording_->read(size);
    if (samples.empty() && loop_) {
      recording_->seek(0);
      samples = recording_->read(size);
      piecesOfThisPass_ = 0;
    }
    ++piecesOfThisPass_;
    if (samples.empty()) return false;
    const auto buffer = fill(samples);
    alSourceQueueBuffers(source_, 1, &buffer);
    return true;
  }

  std::shared_ptr<const AudioClip> clip_;
  std::unique_ptr<SoundFile> recording_;
  ALuint source_ = 0;
  std::vector<ALuint> buffers_;
  bool loop_ = false;
  std::size_t piecesOfThisPass_ = kPiecesAhead;
  bool ending_ = false;
  Clock::time_point endsAt_ = Clock::time_point::max();
};

struct OpenAlOutput::Card {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
  std::map<Voice, Player> players;
  Voice last = kNone;

  ~Card() {
    players.clear();
    alcMakeContextCurrent(nullptr);
    if (context) alcDestroyContext(context);
    if (device) alcCloseDevice(device);
  }
};

OpenAlOutput::OpenAlOutput() : card_(std::make_unique<Card>()) {
  card_->device = alcOpenDevice(nullptr);
  if (!card_->device) throw std::runtime_error("there is no sound card");
  card_->context = alcCreateContext(card_->device, nullptr);
  if (!card_->context || !alcMakeContextCurrent(card_->context)) throw std::runtime_error("the sound card cannot be used");
  alDistanceModel(AL_NONE);
}

OpenAlOutput::~OpenAlOutput() = default;

AudioOutput::Voice OpenAlOutput::start(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) {
  auto& players = card_->players;
  const auto busy = std::count_if(players.begin(), players.end(), [](auto& entry) { return !entry.second.isEnding(); });
  if (static_cast<std::size_t>(busy) >= kVoices) return kNone;
  players.try_emplace(++card_->last, std::move(clip), fromSecond, hearing);
  return card_->last;
}

void OpenAlOutput::change(Voice voice, const Hearing& hearing) { card_->players.at(voice).change(hearing); }
void OpenAlOutput::stop(Voice voice) { card_->players.at(voice).fadeOut(); }
void OpenAlOutput::finish(Voice voice) { card_->players.at(voice).finish(); }

void OpenAlOutput::setPaused(bool paused) {
  for (auto& [voice, player] : card_->players) player.setPaused(paused);
}

void OpenAlOutput::endFrame() {
  std::erase_if(card_->players, [](auto& entry) { return entry.second.isOver(); });
  for (auto& [voice, player] : card_->players) player.keepSupplied();
}

}  // namespace engine
