/*
 * Registers the component types for frames, their controller, the pop-up and crafted item slots,
 * each under its own class name.
 */
#include "game/creative/frames/FrameTypes.h"

#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/creative/frames/HouseDrawingsController.h"

namespace nibbets {

void registerFrames() {
  Types::add<DrawingSlot>("DrawingSlot");
  Types::add<HouseDrawingsController>("HouseDrawingsController");
  Types::add<DrawingsSelectionPopUp>("DrawingsSelectionPopUp");
  Types::add<CraftedItemSlot>("CraftedItemSlot");
}

}  // namespace nibbets
