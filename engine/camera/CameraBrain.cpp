/*
 * Carries the view of the active virtual camera over to the camera on the same object, in the late
 * hook or when called directly.
 */
#include "engine/camera/CameraBrain.h"

#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void CameraBrain::describe(Type<CameraBrain>& type) { type.field("automatic", &CameraBrain::automatic).order(Hook::Late, kLatePlace); }

void CameraBrain::onLate() {
  if (automatic) update();
}

void CameraBrain::update() {
  const auto source = active();
  const auto camera = object->get<Camera>();
  // Without a source the camera keeps what it showed last.
  if (!source || !camera) return;
  const auto view = source->update(camera->aspect(), Time::delta());
  if (transform->position() != view.position) transform->setPosition(view.position);
  camera->size = view.size;
  camera->farPlane = source->lens.farPlane;
}

}  // namespace engine
