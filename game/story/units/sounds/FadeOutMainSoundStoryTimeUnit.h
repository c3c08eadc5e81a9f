#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// Fades the music of the house out, and the sounds of the story in.
class FadeOutMainSoundStoryTimeUnit : public BaseProgressUnit {
 private:
  void Begin(Flow&) override { SoundManager::Instance->SetMixerVolumeStoryTime(1, false, WhenComplete(), WhenProgressing()); }
};

}  // namespace nibbets
