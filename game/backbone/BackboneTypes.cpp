#include "game/backbone/BackboneTypes.h"

#include "engine/types/Type.h"
#include "game/backbone/TouchControls.h"

namespace nibbets {

void registerBackbone() {
  Types::add<TouchControls>("TouchControls");
}

}  // namespace nibbets
