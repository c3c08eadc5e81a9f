/*
 * Remembers one view and one test for places; a place off the camera is quiet while the view is
 * active and the test accepts it.
 */
#include "game/backbone/sounds/Hush.h"

#include "engine/draw/Camera.h"

namespace nibbets {

void Hush::Begin(Ref<Component> hidingView, Places isHidden) {
  *view = hidingView;
  *hidden = std::move(isHidden);
}

bool Hush::Covers(const Transform& place) {
  // Must come before the call of `hidden`, which is an empty function after `End`.
  if (!*view || !(*view)->isActive()) return false;
  const auto camera = Camera::main();
  return !(camera && place.isBelow(camera->transform)) && (*hidden)(place);
}

}  // namespace nibbets
