#pragma once

namespace engine {

// Makes virtual cameras and what belongs to them known to scene files.
void registerCameraTypes();

}  // namespace engine
