/*
 * Works out half the visible width from the camera's half height and the screen's aspect.
 */
#include "game/backbone/camera/CameraExtentions.h"

#include "engine/input/Screen.h"

namespace nibbets {

glm::vec2 CameraExtentions::Extents(Ref<Camera> camera) { return {camera->size * Screen::aspect(), camera->size}; }

}  // namespace nibbets
