#include "game/story/units/StoryUnits.h"
#include "game/story/units/camera/CameraFollowStoryTimeUnit.h"
#include "game/story/units/camera/ZoomCameraStoryTimeUnit.h"

namespace nibbets {

void registerCameraUnits() {
  StoryUnits("Story Time/Camera")
      .add<CameraFollowStoryTimeUnit>("Camera Follow Single Action")
      .add<ZoomCameraStoryTimeUnit>("Zoom Camera Action");
}

}  // namespace nibbets
