/*
 * Registers the units for the course of a story, such as its setup, delays, transitions and end.
 * Units from other folders join the same category by repeating its text, so a changed spelling
 * here would split it.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/flow/DelayStoryTimeAction.h"
#include "game/story/units/flow/EndStoryTimeUnit.h"
#include "game/story/units/flow/SetupAnimalUnit.h"
#include "game/story/units/flow/TransitionStoryTimeUnit.h"
#include "game/story/units/flow/WaitUntilUnit.h"

namespace nibbets {

void registerFlowUnits() {
  StoryUnits("Story Time/Flow")
      .add<WaitUntilUnit>("Wait Until Both Passed")
      .add<TransitionStoryTimeUnit>("Fade Transition Action")
      .add<DelayStoryTimeAction>("Delay Action")
      .add<SetupAnimalUnit>("Setup Action")
      .add<EndStoryTimeUnit>("End Action");
}

}  // namespace nibbets
