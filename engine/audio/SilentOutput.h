#pragma once

#include <map>
#include <string>

#include "engine/audio/AudioOutput.h"

namespace engine {

// For machines without a sound card, and for tests, which can ask it what would be heard.
class SilentOutput : public AudioOutput {
 public:
  struct Heard : Hearing {
    std::shared_ptr<const AudioClip> clip;
    double fromSecond = 0;
  };

  std::size_t voices = 64;
  std::map<Voice, Heard> heard;       // in the order in which the sounds started
  std::map<std::string, int> starts;  // by clip name, finished sounds included
  bool paused = false;

  Voice start(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) override {
    if (heard.size() >= voices) return kNone;
    ++starts[clip->name()];
    heard[++last_] = {hearing, std::move(clip), fromSecond};
    return last_;
  }
  void change(Voice voice, const Hearing& hearing) override { static_cast<Hearing&>(heard.at(voice)) = hearing; }
  void stop(Voice voice) override { heard.erase(voice); }
  void finish(Voice voice) override { heard.erase(voice); }
  void setPaused(bool pause) override { paused = pause; }

 private:
  Voice last_ = kNone;
};

}  // namespace engine
