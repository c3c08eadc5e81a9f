#pragma once

#include "game/backbone/sounds/SoundManager.h"
#include "game/story/BaseProgressUnit.h"

namespace nibbets {

// The music of the house goes, and the sounds of the story can be heard.
class FadeOutMainSoundStoryTimeUnit : public BaseProgressUnit {
 private:
  void Begin(Flow&) override { SoundManager::Instance->SetMixerVolumeStoryTime(1, false, WhenComplete(), WhenProgressing()); }
};

}  // namespace nibbets
