#pragma once

namespace engine {

// Makes virtual cameras and their extensions known to scene files.
void registerCameraTypes();

}  // namespace engine
