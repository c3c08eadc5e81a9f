/*
 * Registers the units by which a story graph steers the camera, all in one category. Each entry
 * pairs a unit class with the title of its node; the type name itself comes from the class,
 * without its namespace. A new camera unit needs its include and one more entry here.
 */
#include "game/story/units/StoryUnits.h"
#include "game/story/units/camera/CameraAnchoredZoomUnit.h"
#include "game/story/units/camera/CameraFollowGroupStoryTimeUnit.h"
#include "game/story/units/camera/CameraFollowStoryTimeUnit.h"
#include "game/story/units/camera/CameraMoveInstantStoryTimeUnit.h"
#include "game/story/units/camera/CameraOffsetStoryTimeUnit.h"
#include "game/story/units/camera/CameraShakeStoryTimeUnit.h"
#include "game/story/units/camera/GetLeftPosStoryTimeUnit.h"
#include "game/story/units/camera/GetRightPosStoryTimeUnit.h"
#include "game/story/units/camera/GiveBackCameraControlStoryTimeUnit.h"
#include "game/story/units/camera/ZoomCameraStoryTimeUnit.h"

namespace nibbets {

void registerCameraUnits() {
  // The StoryUnits object is a temporary that lives until the end of the statement, and `add`
  // returns that same object, so the whole chain shares this category.
  StoryUnits("Story Time/Camera")
      .add<CameraAnchoredZoomUnit>("Camera Anchored Zoom Action")
      .add<CameraFollowGroupStoryTimeUnit>("Camera Follow Group Action")
      .add<CameraFollowStoryTimeUnit>("Camera Follow Single Action")
      .add<CameraMoveInstantStoryTimeUnit>("Camera Move Instant Action")
      .add<CameraOffsetStoryTimeUnit>("Offset Camera Action")
      .add<CameraShakeStoryTimeUnit>("Shake Camera Action")
      .add<GetLeftPosStoryTimeUnit>("Get Left Pos Action")
      .add<GetRightPosStoryTimeUnit>("Get Right Pos Action")
      .add<GiveBackCameraControlStoryTimeUnit>("Give Back Cam Control Action")
      .add<ZoomCameraStoryTimeUnit>("Zoom Camera Action");
}

}  // namespace nibbets
