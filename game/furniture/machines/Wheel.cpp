/*
 * Moves the wheel and its lamps on the skeleton of the thing that owns it, with the sounds that
 * belong to them. `Turn` and `RunOut` are a pair: the first starts a looped sound and keeps its
 * handle, and the second stops that sound and plays the one for stopping.
 */
#include "game/furniture/machines/Wheel.h"

#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"

namespace nibbets {
namespace {

std::string Shown(int track, const std::string& movement) { return "track " + std::to_string(track) + " " + movement; }

}  // namespace

void Wheel::describe(Type<Wheel>& type) { type.field("wheelActive", &Wheel::wheelActive).field("wheelStopping", &Wheel::wheelStopping); }

void Wheel::Turn(const Ref<SkeletonRenderer>& thing, const GrownAnimal& runner) {
  const auto movements = thing->state();
  movements->add(look.powerTrack, Shown(look.powerTrack, "Nibbet power " + std::to_string(runner.GetParamValue(SLOW_FAST))), true);
  movements->add(look.track, Shown(look.track, look.name + " active"), true);
  // Turning again before `RunOut` keeps the loop that already plays, instead of laying a second
  // one over it.
  if (!wheelActiveSO) wheelActiveSO = SoundManager::Play(Ref<Transform>(thing->transform), &wheelActive, true);
}

void Wheel::RunOut(const Ref<SkeletonRenderer>& thing) {
  const auto movements = thing->state();
  movements->add(look.track, Shown(look.track, look.name + " off"), true);
  movements->add(look.powerTrack, Shown(look.powerTrack, "Nibbet power off"), true);
  if (wheelActiveSO) wheelActiveSO->Stop();
  wheelActiveSO = nullptr;
  SoundManager::Play(Ref<Transform>(thing->transform), &wheelStopping);
}

}  // namespace nibbets
