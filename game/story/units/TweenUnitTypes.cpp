#include "game/story/units/StoryUnits.h"
#include "game/story/units/tweens/ChangeOpacityStoryTimeAction.h"
#include "game/story/units/tweens/ChangePositionStoryTimeUnit.h"

namespace nibbets {

void registerTweenUnits() {
  StoryUnits("Story Time/Flow")
      .add<ChangeOpacityStoryTimeAction>("Change Opacity Action")
      .add<ChangePositionStoryTimeUnit>("Change Position Action");
}

}  // namespace nibbets
