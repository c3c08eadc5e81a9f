/*
 * Connects the events of stories, creatures and mini-games to AnalyticsWrapper, so that the
 * managers that raise them need not call the analytics themselves. The registration only hands
 * three functions to the engine, which runs them on loading; they add the listeners, and from then
 * on each event is forwarded as it happens.
 */
#include "game/AnalyticsNotices.h"

#include "engine/core/Engine.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/minigames/BaseMinigameController.h"
#include "game/minigames/MinigameManager.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {
namespace {

void TellStories() {
  StoryTimeManager::OnStoryTimeStarted.add([](const std::string& key) { AnalyticsWrapper::StoryStarted(key); });
  StoryTimeManager::OnStoryTimeFinished.add([](const std::string& key) {
    // The report includes how many stories are finished, which only a living manager can tell;
    // without one, nothing is sent.
    if (StoryTimeManager::Instance) AnalyticsWrapper::StoryFinished(key, static_cast<int>(StoryTimeManager::Instance->FinishedStoryTimes.size()));
  });
}

void TellCreatures() {
  AnimalManager::OnUnlockAnimal.add(
      [](const std::string& key) { AnalyticsWrapper::CreatureUnlocked(key, AnimalManager::Instance->GetUnlockedAnimalCount()); });
}

void TellMinigames() {
  // Each call appends the whole list again, so this must run once per list.
  for (const auto minigame : ALL_MINIGAMES)
    AnalyticsWrapper::minigames->push_back({NameOf(minigame), BaseMinigameController::GetGameplayTimeKey(minigame)});
  MinigameManager::OnMinigameStateChanged.add([](Minigame minigame, MinigameState state) {
    // The event comes for every change of state, and only the change to Unlocked is reported.
    if (state == MinigameState::Unlocked && AnalyticsWrapper::instance) AnalyticsWrapper::instance->MinigameUnlocked(NameOf(minigame));
  });
}

}  // namespace

void registerAnalyticsNotices() {
  Engine::onLoad(0, "analytics of stories", TellStories);
  Engine::onLoad(0, "analytics of creatures", TellCreatures);
  Engine::onLoad(0, "analytics of mini-games", TellMinigames);
}

}  // namespace nibbets
