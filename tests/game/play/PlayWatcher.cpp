/*
 * Compares the house from one frame to the next and collects faults that may be gone again when
 * the child stops. look() checks the story, the runners and the drops while the house is open to
 * the player. In other scenes and during transitions it looks only for windows behind the cover
 * and forgets what it remembered.
 */
#include "tests/game/play/PlayWatcher.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/TimerManager.h"
#include "game/backbone/windows/UIManager.h"
#include "game/backbone/windows/UserInterfaceBase.h"
#include "game/creatures/GrownAnimal.h"
#include "game/furniture/machines/QPMMachine.h"
#include "game/furniture/machines/QPMManager.h"
#include "game/house/HouseCreatures.h"
#include "game/house/windows/GenericPurchasePopUp.h"
#include "game/house/windows/HouseUI.h"
#include "game/progression/eggs/HatchingUI.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {

namespace {

bool hasRoom(const std::string& machine, const std::string& animal) {
  const auto runner = HouseCreatures::Instance->GetAnimalObject(animal);
  return runner && std::ranges::any_of(findAll<QPMMachine>(), [&](auto& one) {
           return one->MachineKey() == machine && one->CheckAvailability(runner->template get<GrownAnimal>(), "ActivateQPM", false);
         });
}

bool isRoundEnding(const std::string& machine) {
  constexpr int kLastSeconds = 1;
  return std::ranges::any_of(findAll<QPMMachine>(), [&](auto& one) {
    const auto timer = one->MachineKey() == machine ? TimerManager::Instance->GetTimer(one->TimerKey()) : nullptr;
    // With an end at 1000, this is true from 999 on and stays true once the end has passed.
    // Without a timer, the round does not count as ending.
    return timer && timer->GetTargetTime() - Time::unixSeconds() <= kLastSeconds;
  });
}

}  // namespace

void PlayWatcher::look() {
  // What was remembered must not reach across a change of scene, or the next frame in the house
  // would be compared with a state from before it. HouseUI is asked for here because watchStory()
  // uses it unchecked.
  if (Scenes::active() != "House" || !HouseUI::Instance || SceneTransitionManager::Instance->IsTransitionActive()) {
    watchCover();
    buttonsInStory = 0;
    held.clear();
    wasInStory = false;
    runners.clear();
    return;
  }
  watchStory();
  watchRunners();
  watchDrops();
}

// Taps that were meant for the way home must not reach the buttons of the house. The game itself may lead the player back to a box.
void PlayWatcher::watchCover() {
  const auto& windows = UIManager::Instance;
  const bool isComingHome = Scenes::active() == "House" && SceneTransitionManager::Instance->State() >= TransitionState::AnimateInStart;
  const auto window = isComingHome && windows ? windows->GetActiveWindow() : Ref<UserInterfaceBase>();
  const bool isAtBox = window.as<HatchingUI>() || window.as<GenericPurchasePopUp>();
  if (window && !isAtBox) faults.push_back({"A window opens behind the cover.", window->object->name});
}

// Creatures that run in machines go on after a story, unless their machine is full or their round has ended meanwhile.
void PlayWatcher::watchRunners() {
  const auto& now = QPMManager::Instance->recordedInteractions;
  const bool isInStory = StoryTimeManager::IsPlaying();
  // `runners` still holds the last frame before the story here, so this has to come before it is
  // overwritten.
  if (wasInStory && !isInStory)
    for (auto& [animal, machine] : runners)
      if (!now.contains(animal) && hasRoom(machine, animal))
        faults.push_back({"The " + animal + " no longer runs in " + machine + " after a story.", ""});
  if (!isInStory) runners = now;
  // Runs during the story too: a round that ends there drops out of the list, and its creature is
  // not missed afterwards.
  std::erase_if(runners, [](auto& runner) { return isRoundEnding(runner.second); });
  wasInStory = isInStory;
}

void PlayWatcher::watchStory() {
  constexpr int kLongest = 60;
  const bool areThere = StoryTimeManager::IsPlaying() && HouseUI::Instance->decorateButton->isActiveInHierarchy();
  buttonsInStory = areThere ? buttonsInStory + 1 : 0;
  // Equal, not at least: a stretch of 60 frames or more gives one fault, in its 60th frame.
  if (buttonsInStory == kLongest) faults.push_back({"The buttons of the house stay while a story plays.", ""});
}

// A creature that is let go comes down below the finger, unless the finger throws it.
void PlayWatcher::watchDrops() {
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  constexpr float kFurthest = 4, kRest = 2;  // units and pixels
  constexpr int kRestFrames = 3, kFall = 90;
  const float view = Camera::main()->transform->position().x;
  for (auto& animal : findAll<GrownAnimal>()) {
    const auto place = animal->transform->position();
    const auto& name = animal->object->name;
    if (animal->bodyState() == Body::Dragging) {
      auto& hold = held[name];
      const glm::vec2 onScreen(Camera::main()->worldToScreen(place));
      hold.restFrames = glm::distance(onScreen, hold.onScreen) < kRest ? hold.restFrames + 1 : 0;
      hold.x = place.x;
      hold.view = view;
      hold.frames = 0;
      hold.onScreen = onScreen;
      continue;
    }
    const auto drop = held.find(name);
    if (drop == held.end()) continue;
    // Another finger may have scrolled the house in the same frame, before or after this one was lifted.
    if (drop->second.frames == 0) drop->second.scrolled = view - drop->second.view;
    // Only a creature that was held still for three frames and now falls is judged, since a moving
    // finger may have thrown it.
    const bool isWatched = drop->second.restFrames >= kRestFrames && animal->bodyState() == Body::Falling;
    const float aside = place.x - drop->second.x;
    // Let go at 10 while the house scrolled by 6, a creature may come down near 10 or near 16: at
    // 15 the ways are 5 and 1, and 1 counts.
    const float way = std::min(std::abs(aside), std::abs(aside - drop->second.scrolled));
    if (isWatched && way > kFurthest) faults.push_back({name + " does not come down below the finger.", std::to_string(way) + " units away"});
    ++drop->second.frames;
    // The watch ends with a fault, when the creature no longer falls, or after 90 frames. Erasing
    // it keeps one drop from being reported twice.
    if (!isWatched || way > kFurthest || drop->second.frames > kFall) held.erase(drop);
  }
}

}  // namespace nibbets
