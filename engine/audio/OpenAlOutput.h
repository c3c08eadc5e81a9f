#pragma once

#include <memory>

#include "engine/audio/AudioOutput.h"

namespace engine {

// Plays on the sound card.
class OpenAlOutput : public AudioOutput {
 public:
  OpenAlOutput();  // throws when there is no sound card
  ~OpenAlOutput() override;

  Voice start(std::shared_ptr<const AudioClip> clip, double fromSecond, const Hearing& hearing) override;
  void change(Voice voice, const Hearing& hearing) override;
  void stop(Voice voice) override;
  void finish(Voice voice) override;
  void setPaused(bool paused) override;
  void endFrame() override;

 private:
  class Player;
  struct Card;
  std::unique_ptr<Card> card_;
};

}  // namespace engine
