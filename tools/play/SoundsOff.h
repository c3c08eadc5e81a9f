#pragma once

#include <set>

#include "engine/audio/SilentOutput.h"
#include "engine/core/Log.h"
#include "game/backbone/sounds/SoundManager.h"

namespace nibbets {

// Checks that nothing can be heard while both volume sliders are at 0, as in all plays. Each sound that can still be
// heard is logged once, as an error.
class SoundsOff : public engine::SilentOutput {
 public:
  static void pullSliders() {
    SoundManager::Instance->SetSoundVolume(0);
    SoundManager::Instance->SetMusicVolume(0);
  }

  Voice start(std::shared_ptr<const engine::AudioClip> clip, double fromSecond, const engine::Hearing& hearing) override {
    const auto voice = SilentOutput::start(std::move(clip), fromSecond, hearing);
    if (voice != kNone) listen(voice);
    return voice;
  }
  void change(Voice voice, const engine::Hearing& hearing) override {
    SilentOutput::change(voice, hearing);
    listen(voice);
  }

 private:
  void listen(Voice voice) {
    const auto& sound = heard.at(voice);
    if (sound.volume > 0 && told.insert(sound.clip->name()).second)
      engine::Log::error("\"" + sound.clip->name() + "\" is heard though the player has switched off all sounds");
  }
  std::set<std::string> told;
};

}  // namespace nibbets
