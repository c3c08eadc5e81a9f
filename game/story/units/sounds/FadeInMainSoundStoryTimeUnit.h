#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// The music of the house comes back, and the sounds of the story go.
class FadeInMainSoundStoryTimeUnit : public BaseProgressUnit {
 private:
  void Begin(Flow&) override { SoundManager::Instance->SetMixerVolumeStoryTime(1, true, WhenComplete(), WhenProgressing()); }
};

}  // namespace nibbets
