/*
 * The last step of the first minutes: waits, with a limit of 60, until the grown cat moves.
 */
#include "tests/game/progression/FirstMinutes.h"

#include "game/creatures/GrownAnimal.h"

namespace nibbets {

bool FirstMinutes::seeItWalk() {
  const auto kid = house().GetAnimalObject("cat")->get<GrownAnimal>();
  return waitFor([&] { return kid->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Moving; }, 60);
}

}  // namespace nibbets
