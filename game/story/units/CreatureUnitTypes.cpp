/*
 * Registers the units that act on creatures, spread over three categories. The category is set
 * once for each StoryUnits object, so each one needs a statement of its own, although the classes
 * come from the same folder. Some entries carry a subtitle, which is stored beside the title as a
 * note for whoever builds the graph.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/creatures/ActivateShadowStoryTimeUnit.h"
#include "game/story/units/creatures/DisableEnableNavMeshAgentStoryTimeUnit.h"
#include "game/story/units/creatures/FollowWithBodyStoryTimeUnit.h"
#include "game/story/units/creatures/FollowWithEyesUntilStoryTimeUnit.h"
#include "game/story/units/creatures/InteractWithObjectOfInterestStoryTimeUnit.h"
#include "game/story/units/creatures/JumpStoryTimeUnit.h"
#include "game/story/units/creatures/LookAtWithBodyStoryTime.h"
#include "game/story/units/creatures/LookAtWithEyesStoryTimeUnit.h"
#include "game/story/units/creatures/MakeBabySleepAfterStoryTimeStoryTimeUnit.h"
#include "game/story/units/creatures/MoveOrTeleportStoryTimeUnit.h"
#include "game/story/units/creatures/MoveStoryTimeUnit.h"
#include "game/story/units/creatures/ShowDialogBubbleStoryTimeUnit.h"
#include "game/story/units/creatures/ShowDialogStoryTimeUnit.h"
#include "game/story/units/creatures/StopLookStoryTimeAction.h"
#include "game/story/units/creatures/TeleportStoryTimeUnit.h"

namespace nibbets {

void registerCreatureUnits() {
  // This is a text of two lines and nothing more: registering a unit with it does not check the
  // stage of a creature.
  constexpr const char* kGrownOnly = "ONLY GROWN ANIMALS \nADULT, KID";
  // The units marked with this are registered like the others, so their type names remain known to
  // the registry.
  constexpr const char* kObsolete = "OBSOLETE, DO NOT USE!";
  StoryUnits("Story Time/Nibbet")
      .add<ActivateShadowStoryTimeUnit>("Activate Shadow")
      .add<DisableEnableNavMeshAgentStoryTimeUnit>("Disable/Enable navmesh agent on nibbet")
      .add<FollowWithBodyStoryTimeUnit>("Follow With Body Action", kObsolete)
      .add<FollowWithEyesUntilStoryTimeUnit>("Follow With Eyes Action")
      .add<JumpStoryTimeUnit>("Jump Action", kGrownOnly)
      .add<LookAtWithBodyStoryTime>("Look At With Body Action", kObsolete)
      .add<LookAtWithEyesStoryTimeUnit>("Look At With Eyes Action")
      .add<MoveOrTeleportStoryTimeUnit>("Move Or Teleport Action", kGrownOnly)
      .add<MoveStoryTimeUnit>("Move Action", kGrownOnly)
      .add<ShowDialogBubbleStoryTimeUnit>("Show Bubble Action")
      .add<ShowDialogStoryTimeUnit>("Show Dialog Action")
      .add<StopLookStoryTimeAction>("Stop Look Action")
      .add<TeleportStoryTimeUnit>("Teleport Action");
  // This unit lives with the creatures but is listed under the flow category, which the flow,
  // object and tween units use as well.
  StoryUnits("Story Time/Flow").add<MakeBabySleepAfterStoryTimeStoryTimeUnit>("Make Baby Sleep After StoryTime");
  StoryUnits("Story Time/Object Of Interest").add<InteractWithObjectOfInterestStoryTimeUnit>("Interact With Object");
}

}  // namespace nibbets
