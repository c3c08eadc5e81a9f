/*
 * Keeps the enabled cameras in the order of their enabling and computes the view of one camera per
 * update. The view starts at the object's position and passes through framing, confiner and noise;
 * after each of these stages the active extensions may change the position. A stage without an
 * active component is skipped, but extensions still hear of it.
 */
#include "engine/camera/VirtualCamera.h"

#include <algorithm>

#include "engine/camera/CameraConfiner.h"
#include "engine/camera/CameraExtension.h"
#include "engine/camera/CameraFraming.h"
#include "engine/camera/CameraNoise.h"
#include "engine/core/Log.h"
#include "engine/core/Static.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

Static<std::vector<VirtualCamera*>> switchedOn;

template <class Part>
Part* activePart(const SceneObject& object) {
  const auto part = object.get<Part>();
  return part && part->isActive() ? part.get() : nullptr;
}

}  // namespace

void CameraLens::validate() {
  constexpr float kLeast = 0.001f;
  size = std::max(size, kLeast);
  farPlane = std::max(farPlane, nearPlane + kLeast);
}

void CameraLens::describe(Type<CameraLens>& type) {
  type.field("size", &CameraLens::size)
      .field("width", &CameraLens::width)
      .field("nearPlane", &CameraLens::nearPlane)
      .field("farPlane", &CameraLens::farPlane);
}

void VirtualCamera::describe(Type<VirtualCamera>& type) {
  type.field("lens", &VirtualCamera::lens).field("follow", &VirtualCamera::follow).field("lookAt", &VirtualCamera::lookAt);
}

void VirtualCamera::onEnabled() { switchedOn->push_back(this); }
void VirtualCamera::onDisabled() { std::erase(*switchedOn, this); }

Ref<VirtualCamera> VirtualCamera::active() {
  // Goes from the back, since the camera that was enabled last stands there; once it is disabled,
  // the one before it takes over.
  for (auto camera = switchedOn->rbegin(); camera != switchedOn->rend(); ++camera)
    if ((*camera)->isActive()) return *camera;
  return {};
}

CameraView VirtualCamera::update(float aspect, float seconds) {
  // A lens of size 5 and width 20 gives max(5, 20 / 1 / 2) = 10 at aspect 1, and 5 at aspect 2.
  CameraView view{transform->position(), lens.sizeAt(aspect), aspect};
  if (auto* framing = activePart<CameraFraming>(*object); framing && follow) framing->frame(view, *follow, seconds);
  tellExtensions(CameraStage::Framing, view.position);
  // Comes after framing, so that the limits have the last word over the target.
  if (auto* confiner = activePart<CameraConfiner>(*object)) confiner->confine(view);
  tellExtensions(CameraStage::Confiner, view.position);
  if (transform->position() != view.position) transform->setPosition(view.position);

  // The noise moves only the view and not the object: otherwise it would add up, and objects below the camera would
  // shake.
  if (auto* noise = activePart<CameraNoise>(*object)) view.position += glm::vec3(noise->next(seconds), 0);
  tellExtensions(CameraStage::Noise, view.position);
  return view;
}

void VirtualCamera::tellExtensions(CameraStage stage, glm::vec3& position) {
  for (auto& extension : object->getAll<CameraExtension>())
    if (extension && extension->isActive())
      guarded([&] { extension->afterStage(*this, stage, position); }, [&] { return extension->describePlace("afterStage"); });
}

}  // namespace engine
