/*
 * Registers the units that play, change and stop sounds in a story, all in one category. The type
 * name of each comes from its class, and the title is what its node is called.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/sounds/ChangePitchStoryTimeUnit.h"
#include "game/story/units/sounds/ChangeVolumeStoryTimeUnit.h"
#include "game/story/units/sounds/DestroySoundObjectStoryTimeUnit.h"
#include "game/story/units/sounds/FadeInMainSoundStoryTimeUnit.h"
#include "game/story/units/sounds/FadeOutMainSoundStoryTimeUnit.h"
#include "game/story/units/sounds/PlaySoundForStoryTimeUnit.h"
#include "game/story/units/sounds/PlaySoundObjectStoryTimeUnit.h"
#include "game/story/units/sounds/PlaySoundOnce.h"
#include "game/story/units/sounds/PlaySoundUntilStoryTimeUnit.h"

namespace nibbets {

void registerSoundUnits() {
  // The range given for the pitch is a subtitle, a hint to read; registration does not hold the
  // value within it.
  StoryUnits("Story Time/Sound")
      .add<ChangePitchStoryTimeUnit>("Change Pitch", "range : -36 -> 36")
      .add<ChangeVolumeStoryTimeUnit>("Change Volume")
      .add<DestroySoundObjectStoryTimeUnit>("Destroy Sound Object")
      .add<FadeInMainSoundStoryTimeUnit>("Fade In Main Sound")
      .add<FadeOutMainSoundStoryTimeUnit>("Fade Out Main Sound")
      .add<PlaySoundForStoryTimeUnit>("Play Sound For Action")
      .add<PlaySoundObjectStoryTimeUnit>("Play Sound Object")
      .add<PlaySoundOnce>("Play Sound Once Action")
      .add<PlaySoundUntilStoryTimeUnit>("Play Sound Until Action");
}

}  // namespace nibbets
