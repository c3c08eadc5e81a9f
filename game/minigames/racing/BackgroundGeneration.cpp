#include "game/minigames/racing/BackgroundGeneration.h"

#include "engine/draw/Camera.h"

namespace nibbets::PetsRacing {

// Moves the piece ahead or back, since the view goes back when the player's creature falls into the water at the finish.
void BackgroundGeneration::onLate() {
  const auto view = Camera::main()->view();
  const float stride = width * static_cast<float>(timesRepeat);
  auto place = transform->position();
  while (view.lower().x > place.x + width / 2) place.x += stride;
  while (place.x - width / 2 > view.lower().x + stride - width) place.x -= stride;
  if (place.x != transform->position().x) transform->setPosition(place);
}

}  // namespace nibbets::PetsRacing
