#pragma once

#include "game/creatures/GrownAnimal.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

// Only a creature that is tied to the floor can be put somewhere else on it. During a jump or an animation it is not.
inline bool WarpTo(const Ref<NavAgent>& agent, glm::vec3 floor) {
  const bool wasTied = agent->isEnabled();
  agent->setEnabled(true);
  const bool isThere = agent->warp(floor);
  agent->setEnabled(wasTied);
  return isThere;
}

// Puts a creature onto the floor where `target` is, whatever the height of that. Who cannot stand there by itself, like a
// baby in its basket, lies a little above it.
inline void PutOnFloor(const Ref<Animal>& animal, glm::vec3 target) {
  const glm::vec3 floor(target.x, HouseFloor::GetFloorYFromZStatic(target.z), target.z);
  const auto grown = animal.as<GrownAnimal>();
  if (const auto agent = grown ? grown->animalAI->navigation_agent : Ref<NavAgent>(); agent && WarpTo(agent, floor)) return;
  animal->transform->setPosition(floor + glm::vec3(0, 0.18f, 0));
}

}  // namespace nibbets
