/*
 * Opens the hatching view for an egg, unless a story is playing or starting, or the view is
 * absent, already open or moving.
 */
#include "game/progression/Egg.h"

#include "game/progression/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void Egg::OpenHatchingScreen(bool instant) {
  const auto& stories = StoryTimeManager::Instance;
  if (stories && (stories->isStoryTimePlaying || stories->isStoryTimeStarting)) return;
  if (HatchingUI::Instance && !HatchingUI::Instance->isOpen() && !HatchingUI::Instance->isMoving()) HatchingUI::Instance->Open(Ref<Egg>(this), instant);
}

}  // namespace nibbets
