/*
 * Registers the patterns, surfaces and controls of decorating with `Types`, each under a string
 * equal to its class name.
 */
#include "game/creative/decorating/DecoratingTypes.h"

#include "game/creative/decorating/DecorationController.h"
#include "game/creative/decorating/DecorationUIButton.h"
#include "game/creative/decorating/FloorDecoratable.h"
#include "game/creative/decorating/WallDecoratable.h"

namespace nibbets {

// `DecoratableSurface` has no entry: `ShowPattern` is pure there, so only classes derived from it
// can be created. A new kind of surface or pattern needs a line of its own here.
void registerDecorating() {
  Types::add<DecorationWallParameterSO>("DecorationWallParameterSO");
  Types::add<DecorationWallEdgeParameterSO>("DecorationWallEdgeParameterSO");
  Types::add<DecorationBaseboardSO>("DecorationBaseboardSO");
  Types::add<DecorationFloorParameterSO>("DecorationFloorParameterSO");
  Types::add<WallDecoratable>("WallDecoratable");
  Types::add<WallEdgeDecoratable>("WallEdgeDecoratable");
  Types::add<BaseboardDecoratable>("BaseboardDecoratable");
  Types::add<FloorDecoratable>("FloorDecoratable");
  Types::add<DecoratableButton>("DecoratableButton");
  Types::add<DecorationController>("DecorationController");
  Types::add<DecorationDraggable>("DecorationDraggable");
  Types::add<DecorateModePopUp>("DecorateModePopUp");
  Types::add<DecorationUIButton>("DecorationUIButton");
}

}  // namespace nibbets
