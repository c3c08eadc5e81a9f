/*
 * Registers the camera components under the names given as strings, which are independent of the
 * class names in C++. A further component needs its own line here; `CameraExtension` is abstract
 * and has none.
 */
#include "engine/camera/CameraTypes.h"

#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraConfiner.h"
#include "engine/camera/CameraFraming.h"
#include "engine/camera/CameraNoise.h"
#include "engine/camera/FixedWidthView.h"
#include "engine/camera/TargetGroup.h"
#include "engine/types/Type.h"

namespace engine {

void registerCameraTypes() {
  Types::add<VirtualCamera>("VirtualCamera");
  Types::add<CameraFraming>("CameraFraming");
  Types::add<CameraConfiner>("CameraConfiner");
  Types::add<CameraNoise>("CameraNoise");
  Types::add<TargetGroup>("TargetGroup");
  Types::add<CameraBrain>("CameraBrain");
  Types::add<FixedWidthView>("FixedWidthView");
}

}  // namespace engine
