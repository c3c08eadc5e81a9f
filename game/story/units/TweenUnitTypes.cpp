/*
 * Registers the units that change the opacity, position, rotation, scale or path of an object over
 * the course of a story. They have no category of their own: the text below puts them among the
 * flow units, and it has to match the one used there.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/tweens/ChangeOpacityStoryTimeAction.h"
#include "game/story/units/tweens/ChangePositionStoryTimeUnit.h"
#include "game/story/units/tweens/ChangeRotationStoryTimeUnit.h"
#include "game/story/units/tweens/ChangeScaleStoryTimeUnit.h"
#include "game/story/units/tweens/ParabolaMoveStoryTimeUnit.h"
#include "game/story/units/tweens/TransformAnimationStoryTimeAction.h"

namespace nibbets {

void registerTweenUnits() {
  StoryUnits("Story Time/Flow")
      .add<ChangeOpacityStoryTimeAction>("Change Opacity Action")
      .add<ChangePositionStoryTimeUnit>("Change Position Action")
      .add<ChangeRotationStoryTimeUnit>("Change Rotation Action")
      .add<ChangeScaleStoryTimeUnit>("Change Scale Action")
      .add<ParabolaMoveStoryTimeUnit>("Parabola Action")
      .add<TransformAnimationStoryTimeAction>("Transform Animation Action");
}

}  // namespace nibbets
