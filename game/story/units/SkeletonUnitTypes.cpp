#include "game/story/units/StoryUnits.h"
#include "game/story/units/skeletons/PlayAnimationUntilStoryTimeAction.h"
#include "game/story/units/skeletons/PlaySingleAnimationStoryTimeUnit.h"

namespace nibbets {

void registerSkeletonUnits() {
  StoryUnits("Story Time/Skeleton")
      .add<PlayAnimationUntilStoryTimeAction>("Play Animation Until Action")
      .add<PlaySingleAnimationStoryTimeUnit>("Play Single Animation Action");
}

}  // namespace nibbets
