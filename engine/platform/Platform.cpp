/*
 * Holds the one platform in use. Setting another destroys the previous one, and with it what
 * references from platform() point to.
 */
#include "engine/platform/Platform.h"

#include "engine/core/Static.h"
#include "engine/platform/DevicePlatform.h"

namespace engine {
namespace {
Static<std::unique_ptr<Platform>> current;
}

void Platform::use(std::unique_ptr<Platform> platform) { *current = std::move(platform); }

Platform& platform() {
  if (!*current) *current = std::make_unique<DevicePlatform>();
  return **current;
}

}  // namespace engine
