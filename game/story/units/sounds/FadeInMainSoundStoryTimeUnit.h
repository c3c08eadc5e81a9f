#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// Fades the music of the house in, and the sounds of the story out.
class FadeInMainSoundStoryTimeUnit : public BaseProgressUnit {
 private:
  void Begin(Flow&) override { SoundManager::Instance->SetMixerVolumeStoryTime(1, true, WhenComplete(), WhenProgressing()); }
};

}  // namespace nibbets
