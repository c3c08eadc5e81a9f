#include "game/story/units/StoryUnits.h"
#include "game/story/units/objects/ActivateObjectStoryTimeUnit.h"

namespace nibbets {

void registerObjectUnits() {
  StoryUnits("Story Time/Flow")
      .add<ActivateObjectStoryTimeUnit>("Activate Object Action");
}

}  // namespace nibbets
