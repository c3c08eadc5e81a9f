#include "game/minigames/racing/CameraOffset.h"

#include "engine/draw/Camera.h"
#include "engine/input/Screen.h"

namespace nibbets::PetsRacing {

void CameraOffset::onCreated() { Screen::sizeChanged.add(this, &CameraOffset::Measure); }

void CameraOffset::Measure() {
  const float half = Camera::main()->view().width / 2;
  offset = std::min(defaultExtents - half, half - leastBehind);
  object->get<CameraFraming>()->trackedOffset = {offset, 0, 0};
}

}  // namespace nibbets::PetsRacing
