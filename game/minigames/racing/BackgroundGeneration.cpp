#include "game/minigames/racing/BackgroundGeneration.h"

#include "engine/draw/Camera.h"

namespace nibbets::PetsRacing {

// Both ways: after a fall at the finish the view goes back.
void BackgroundGeneration::onLate() {
  const auto view = Camera::main()->view();
  const float stride = width * static_cast<float>(timesRepeat);
  auto place = transform->position();
  while (view.lower().x > place.x + width / 2) place.x += stride;
  while (place.x - width / 2 > view.lower().x + stride - width) place.x -= stride;
  if (place.x != transform->position().x) transform->setPosition(place);
}

}  // namespace nibbets::PetsRacing
