/*
 * Registers the units that work on skeletons: their animations, attachments, bones and skins. All
 * of them share one category, and each is known to the registry by its class name and to the
 * reader of a graph by its title.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/skeletons/ActivateAttachmentStoryTimeUnit.h"
#include "game/story/units/skeletons/DeactivateAttachmentStoryTimeUnit.h"
#include "game/story/units/skeletons/FollowBoneStoryTimeUnit.h"
#include "game/story/units/skeletons/PlayAnimationUntilStoryTimeAction.h"
#include "game/story/units/skeletons/PlayLoopAnimationStoryTime.h"
#include "game/story/units/skeletons/PlaySingleAnimationStoryTimeUnit.h"
#include "game/story/units/skeletons/ResetAnimationTrackStoryTimeUnit.h"
#include "game/story/units/skeletons/StopFollowingBoneStoryTimeUnit.h"
#include "game/story/units/skeletons/SwapSkinStoryTimeUnit.h"

namespace nibbets {

void registerSkeletonUnits() {
  // The title and the type name are separate: ResetAnimationTrackStoryTimeUnit appears as "Reset
  // Track Action", so rewording the title leaves the type name alone, while renaming the class
  // does not.
  StoryUnits("Story Time/Skeleton")
      .add<ActivateAttachmentStoryTimeUnit>("Activate Attachment Action")
      .add<DeactivateAttachmentStoryTimeUnit>("Deactivate Attachment Action")
      .add<FollowBoneStoryTimeUnit>("Follow Bone Action")
      .add<PlayAnimationUntilStoryTimeAction>("Play Animation Until Action")
      .add<PlayLoopAnimationStoryTime>("Play Looping Animation Action")
      .add<PlaySingleAnimationStoryTimeUnit>("Play Single Animation Action")
      .add<ResetAnimationTrackStoryTimeUnit>("Reset Track Action")
      .add<StopFollowingBoneStoryTimeUnit>("Stop Following Bone Action")
      .add<SwapSkinStoryTimeUnit>("Swap Skin Action");
}

}  // namespace nibbets
