/*
 * Registers the door when created, so HouseAreas must already exist.
 */
#include "game/house/DoorLoadMinigame.h"

#include "game/house/HouseAreas.h"

namespace nibbets {

void DoorLoadMinigame::onCreated() { HouseAreas::Instance->RegisterMinigameDoor(this); }

}  // namespace nibbets
