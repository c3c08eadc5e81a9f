#include "engine/core/Modules.h"

namespace engine {

// One line for each part, in the order in which they take their turn within a phase.
void installModules() {}

}  // namespace engine
