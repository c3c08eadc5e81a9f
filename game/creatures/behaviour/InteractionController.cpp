/*
 * Runs the shared moment of two creatures as a coroutine: both play an animation, blend back to
 * none, and then have their needs changed and their current action cleared. The normal course and
 * an interruption both finish through `End`, which reports to the caller.
 */
#include "game/creatures/behaviour/InteractionController.h"

#include "framework/Lists.h"
#include "game/creatures/GrownAnimal.h"

namespace nibbets {

void InteractionController::PlayRandomInteraction(Ref<GrownAnimal> animal1, Ref<GrownAnimal> animal2, Ending callback) {
  // The coroutine keeps a reference to this entry. A list leaves its elements where they are when
  // others are added, which a vector would not.
  auto& interaction = interactions.emplace_back(Interaction{{animal1, animal2}, {}, std::move(callback)});
  interaction.runningCoroutine = start(Play(interaction));
}

Routine InteractionController::Play(Interaction& interaction) {
  constexpr float kTogether = 2, kMix = 0.5f;
  const auto first = interaction.animals[0], second = interaction.animals[1];
  bool success = true;
  first->PlayAnimation("sleep/bodyRightSleepStart01", false, TrackBody);
  if (second && second->IsInterruptible(false)) {
    second->GetInterrupted(false, {});
    second->animalAI->SetCurrentAction(first->animalAI->currentAction());
    second->PlayAnimation("sleep/bodyRightSleepEnd01", false, TrackBody);
    co_await seconds(kTogether);
  } else {
    // Taking the second creature out keeps `End` from changing the needs or the action of one that
    // never joined.
    interaction.animals[1] = {};
    success = false;
  }
  for (auto& animal : interaction.animals)
    if (animal) animal->skeletonAnimation->state()->setEmpty(TrackBody, kMix);
  co_await seconds(kMix);
  End(interaction, success);
}

void InteractionController::End(Interaction& interaction, bool success) {
  interaction.runningCoroutine.stop();
  for (auto& animal : interaction.animals) {
    if (!animal) continue;
    animal->ChangeNeedValue(ENERGY, -5);
    animal->ChangeNeedValue(SOCIAL, 50);
    animal->animalAI->SetCurrentAction({});
  }
  // The callback is moved out before it is called, so a further `End` on the same entry cannot
  // call it again.
  if (const auto callback = std::exchange(interaction.callback, {})) callback(success);
}

void InteractionController::Interrupt(Ref<GrownAnimal> animal, std::function<void()> callback) {
  for (auto& interaction : interactions) {
    if (!Contains(interaction.animals, animal) || !interaction.runningCoroutine.isRunning()) continue;
    End(interaction, false);
    if (callback) callback();
  }
}

}  // namespace nibbets
