/*
 * Registers each door with the house controller, which must exist by then.
 */
#include "game/minigames/DoorLoadMinigame.h"

#include "game/house/HouseController.h"

namespace nibbets {

void DoorLoadMinigame::onCreated() { HouseController::Instance->RegisterMinigameDoor(this); }

}  // namespace nibbets
