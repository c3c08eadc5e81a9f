#include "game/minigames/racing/CameraOffset.h"

#include "engine/camera/VirtualCamera.h"
#include "engine/input/Screen.h"

namespace nibbets::PetsRacing {

void CameraOffset::onCreated() { Screen::sizeChanged.add(this, &CameraOffset::Measure); }

void CameraOffset::Measure() {
  const auto& lens = object->get<VirtualCamera>()->lens;
  const float half = lens.sizeAt(Screen::aspect()) * Screen::aspect();  // the main camera still has the size of the old window
  offset = std::min(defaultExtents - half, half - leastBehind);
  object->get<CameraFraming>()->trackedOffset = {offset, 0, 0};
}

}  // namespace nibbets::PetsRacing
