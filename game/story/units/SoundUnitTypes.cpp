#include "game/story/units/StoryUnits.h"
#include "game/story/units/sounds/FadeOutMainSoundStoryTimeUnit.h"
#include "game/story/units/sounds/PlaySoundOnce.h"

namespace nibbets {

void registerSoundUnits() {
  StoryUnits("Story Time/Sound")
      .add<FadeOutMainSoundStoryTimeUnit>("Fade Out Main Sound")
      .add<PlaySoundOnce>("Play Sound Once Action");
}

}  // namespace nibbets
