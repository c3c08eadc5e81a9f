#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

// Puts the agent onto another place of the floor. That only works while the agent is enabled, which it is not during a jump or
// an animation, so it is enabled for a moment.
inline bool WarpTo(const Ref<NavAgent>& agent, glm::vec3 floor) {
  const bool wasTied = agent->isEnabled();
  agent->setEnabled(true);
  const bool isThere = agent->warp(floor);
  agent->setEnabled(wasTied);
  return isThere;
}

// Puts a creature onto the floor at `target`, whose height does not matter. A creature that cannot walk, like a baby in its
// basket, is put a little above the floor.
inline void PutOnFloor(const Ref<Animal>& animal, glm::vec3 target) {
  const glm::vec3 floor(target.x, HouseFloor::GetFloorYFromZStatic(target.z), target.z);
  const auto grown = animal.as<GrownAnimal>();
  if (const auto agent = grown ? grown->animalAI->navigation_agent : Ref<NavAgent>(); agent && WarpTo(agent, floor)) return;
  animal->transform->setPosition(floor + glm::vec3(0, 0.18f, 0));
}

}  // namespace nibbets
