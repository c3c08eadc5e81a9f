#include "game/story/units/StoryUnits.h"
#include "game/story/units/creatures/MoveStoryTimeUnit.h"
#include "game/story/units/creatures/ShowDialogBubbleStoryTimeUnit.h"
#include "game/story/units/creatures/TeleportStoryTimeUnit.h"

namespace nibbets {

void registerCreatureUnits() {
  StoryUnits("Story Time/Nibbet")
      .add<MoveStoryTimeUnit>("Move Action")
      .add<ShowDialogBubbleStoryTimeUnit>("Show Bubble Action")
      .add<TeleportStoryTimeUnit>("Teleport Action");
}

}  // namespace nibbets
