#include "tests/game/play/PlayWatcher.h"

#include <cmath>

#include "engine/scene/Scenes.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/house/windows/HouseUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

void PlayWatcher::look() {
  if (Scenes::active() != "House" || !HouseUI::Instance || SceneTransitionManager::Instance->IsTransitionActive()) {
    buttonsInStory = 0;
    held.clear();
    return;
  }
  watchStory();
  watchDrops();
}

void PlayWatcher::watchStory() {
  constexpr int kLongest = 60;
  const bool areThere = StoryTimeManager::IsPlaying() && HouseUI::Instance->decorateButton->isActiveInHierarchy();
  buttonsInStory = areThere ? buttonsInStory + 1 : 0;
  if (buttonsInStory == kLongest) faults.push_back({"The buttons of the house stay while a story plays.", ""});
}

// A creature that is let go comes down below the finger.
void PlayWatcher::watchDrops() {
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  constexpr float kFurthest = 3;
  constexpr int kFall = 90;
  for (auto& animal : findAll<GrownAnimal>()) {
    const float x = animal->transform->position().x;
    const auto& name = animal->object->name;
    if (animal->bodyState() == Body::Dragging) {
      held[name] = {x, 0};
      continue;
    }
    const auto drop = held.find(name);
    if (drop == held.end()) continue;
    const bool isElsewhere = animal->interactingItem || animal->bodyState() == Body::Moving || StoryTimeManager::IsPlaying();
    const float way = std::abs(x - drop->second.x);
    if (!isElsewhere && way > kFurthest) faults.push_back({name + " does not come down below the finger.", std::to_string(way) + " units away"});
    ++drop->second.frames;
    if (isElsewhere || way > kFurthest || drop->second.frames > kFall) held.erase(drop);
  }
}

}  // namespace nibbets
