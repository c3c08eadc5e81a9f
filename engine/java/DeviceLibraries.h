#pragma once

#include "engine/java/JavaStandIn.h"

namespace engine {

// The Java libraries that the running game finds on its device, under the names that the settings give them.
std::unique_ptr<StandInJava> makeDeviceLibraries();

}  // namespace engine
