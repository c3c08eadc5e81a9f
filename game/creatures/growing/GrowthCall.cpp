/*
 * Lets a creature ask to grow and passes the player's answer on to `AnimalManager`. `Call` and
 * `CallLater` share one counter, so that of all their waiting callbacks only the newest still
 * acts.
 */
#include "game/creatures/growing/GrowthCall.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/progression/TutorialManager.h"

namespace nibbets {
namespace {
constexpr float kPatience = 10;  // seconds
constexpr int kGrowUpBubble = 1;
constexpr float kParticlesTime = 2;  // seconds
}  // namespace

void GrowthCall::Call(Animal& animal, Animal::Callback onUnheard) {
  TutorialManager::Tell(&TutorialManager::ShowGrowAnimalHint, Ref<Transform>(animal.transform));
  if (!animal.dialogController) return;
  animal.dialogController->ShowBubble(growUpEmoticon, kPatience, UnlessCalledAgain(std::move(onUnheard)), kGrowUpBubble);
}

void GrowthCall::CallLater(Animal& animal, Animal::Callback call) { animal.after(kPatience, UnlessCalledAgain(std::move(call))); }

// Example: the first call hands out number 1. A second call raises `calls` to 2, so the first
// callback finds 1 against 2 and does nothing. The callback holds `this`, so the object must
// outlive it.
Animal::Callback GrowthCall::UnlessCalledAgain(Animal::Callback next) {
  ++calls;
  return [this, call = calls, next = std::move(next)] {
    if (call == calls) next();
  };
}

void GrowthCall::Answer(Animal& animal) {
  TutorialManager::Tell(&TutorialManager::HideGrowAnimalHint);
  TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
  const auto place = animal.transform->position();
  if (growParticle) destroy(instantiate(growParticle, place + glm::vec3(0, 0.7f, 0), glm::quat(1, 0, 0, 0)), kParticlesTime);
  SoundManager::Play(place, &GrowSound);
  // Comes last because growing can destroy the creature's object; its place was read before that.
  AnimalManager::Instance->GrowAnimal(animal.GetAnimalKey());
}

}  // namespace nibbets
