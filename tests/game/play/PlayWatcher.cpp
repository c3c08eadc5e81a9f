#include "tests/game/play/PlayWatcher.h"

#include <cmath>

#include "engine/draw/Camera.h"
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

// A creature that is let go comes down below the finger, unless the finger throws it.
void PlayWatcher::watchDrops() {
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  constexpr float kFurthest = 2, kRest = 2;  // units and pixels
  constexpr int kRestFrames = 3, kFall = 90;
  for (auto& animal : findAll<GrownAnimal>()) {
    const auto place = animal->transform->position();
    const auto& name = animal->object->name;
    if (animal->bodyState() == Body::Dragging) {
      auto& hold = held[name];
      const glm::vec2 onScreen(Camera::main()->worldToScreen(place));
      hold.restFrames = glm::distance(onScreen, hold.onScreen) < kRest ? hold.restFrames + 1 : 0;
      hold.x = place.x;
      hold.onScreen = onScreen;
      continue;
    }
    const auto drop = held.find(name);
    if (drop == held.end()) continue;
    const bool isWatched = drop->second.restFrames >= kRestFrames && animal->bodyState() == Body::Falling;
    const float way = std::abs(place.x - drop->second.x);
    if (isWatched && way > kFurthest) faults.push_back({name + " does not come down below the finger.", std::to_string(way) + " units away"});
    ++drop->second.frames;
    if (!isWatched || way > kFurthest || drop->second.frames > kFall) held.erase(drop);
  }
}

}  // namespace nibbets
