/*
 * Fits cameras and backgrounds to the screen and moves background layers along with the camera. A
 * camera's size is half its height, so the full width is twice the size times the aspect.
 */
#include "game/backbone/camera/CameraHelpers.h"

#include "engine/camera/CameraBrain.h"
#include "engine/input/Screen.h"

namespace nibbets {

void ResizeHouseCamera::onStarted() {
  // Keeps size times aspect constant: size 5 with a target of 1 becomes 10 on a screen of aspect
  // 0.5, and half the width stays 5.
  if (const auto camera = object->get<Camera>()) camera->size *= targetAspectRatio / Screen::aspect();
}

void CopyMainCameraSettings::onFrame() {
  const auto main = Camera::main();
  if (copySize && thisCamera && main) thisCamera->size = main->size;
}

void Parallax::onLate() {
  if (!cam) return;
  const auto camera = cam->transform->position();
  // Measured from the start, not added up over frames: at strength 0.5 and camera x 4, the layer
  // stands 2 to the right of its start.
  transform->setPosition({glm::vec2(startPos) + glm::vec2(camera) * parallaxStrength, transform->position().z});
}

void Parallax::describe(Type<Parallax>& type) {
  type.field("cam", &Parallax::cam).field("parallaxStrength", &Parallax::parallaxStrength);
  type.order(Hook::Late, CameraBrain::kLatePlace + 20);
}

void BackgroundResize::Resize() {
  const float height = 2 * gameCam->size, width = height * gameCam->aspect();
  const float shown = width * (tex->size().x / tex->size().y) / 100;
  transform->setLocalScale({std::max(shown, width), height, 1});
}

}  // namespace nibbets
