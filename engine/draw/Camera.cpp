/*
 * Turns a camera's position, rotation and `size` into conversions between screen, viewport and
 * world, into the matrix for painting and into the box that it can see. Screen points go through
 * the viewport, whose range 0…1 spans the target's pixels. Cameras are listed from constructor to
 * destructor; `main` and `allEnabled` pick from that list, so ties fall to the camera constructed
 * first.
 */
#include "engine/draw/Camera.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/Rendering.h"
#include "engine/input/Screen.h"
#include "engine/scene/Layers.h"

namespace engine {
namespace {

// All cameras, also those of templates. `main` needs this list often, and even before a camera's created hook has
// run.
std::vector<Camera*>& cameras() {
  static std::vector<Camera*> cameras;
  return cameras;
}

}  // namespace

Camera::Camera() { cameras().push_back(this); }
Camera::~Camera() { std::erase(cameras(), this); }

void Camera::describe(Type<Camera>& type) {
  type.field("size", &Camera::size)
      .field("nearPlane", &Camera::nearPlane)
      .field("farPlane", &Camera::farPlane)
      .field("order", &Camera::order)
      .field("clears", &Camera::clears)
      .field("background", &Camera::background)
      .property("layers", &Camera::layerNames, &Camera::setLayerNames);
}

std::vector<std::string> Camera::layerNames() const {
  // A set bit whose layer has no name is left out. A mask of 5 gives the names of layers 0 and 2.
  std::vector<std::string> names;
  for (int layer = 0; layer < 32; ++layer)
    if (const auto name = Layers::name(layer); layers >> layer & 1 && !name.empty()) names.push_back(name);
  return names;
}

void Camera::setLayerNames(std::vector<std::string> names) { layers = Layers::mask(names); }

Ref<Camera> Camera::main() {
  Camera* first = nullptr;
  for (auto* camera : cameras()) {
    if (camera->object->isTemplate() || !camera->isActive() || camera->target) continue;
    if (camera->object->tag == "MainCamera") return camera;
    // Only a fallback, since a tagged camera may still follow in the list.
    if (!first) first = camera;
  }
  return first;
}

// In painting order. Of equal `order`, cameras with a picture as their target come first, since the scene may show
// that picture.
std::vector<Ref<Camera>> Camera::allEnabled() {
  std::vector<Ref<Camera>> enabled;
  for (auto* camera : cameras())
    if (!camera->object->isTemplate() && camera->isActive()) enabled.emplace_back(camera);
  std::stable_sort(enabled.begin(), enabled.end(),
                   [](auto& a, auto& b) { return std::pair(a->order, a->target ? 0 : 1) < std::pair(b->order, b->target ? 0 : 1); });
  return enabled;
}

glm::vec2 Camera::targetSize() const { return target ? target->size() : Screen::size(); }

float Camera::aspect() const {
  const auto pixels = targetSize();
  return pixels.y > 0 ? pixels.x / pixels.y : 1;
}

Rect Camera::view() const {
  // Rotation is ignored. At the origin, with `size` 5 and a target of 1600 × 1000 pixels, the
  // result starts at (-8, -5) and measures 16 × 10.
  const auto center = transform->position();
  return {center.x - size * aspect(), center.y - size, 2 * size * aspect(), 2 * size};
}

glm::vec3 Camera::viewportToWorld(glm::vec3 viewport) const {
  // The range 0…1 becomes -1…1 around the centre: with `size` 5 and an aspect of 1.6, viewport (1,
  // 0.5, 10) gives (8, 0, 10) before the rotation.
  const glm::vec3 inView((viewport.x * 2 - 1) * size * aspect(), (viewport.y * 2 - 1) * size, viewport.z);
  return transform->position() + transform->rotation() * inView;
}

glm::vec3 Camera::worldToViewport(glm::vec3 world) const {
  const auto inView = glm::inverse(transform->rotation()) * (world - transform->position());
  // The lower limit prevents a division by zero when `size` or the target's width is 0.
  const auto half = glm::max(glm::vec2(size * aspect(), size), glm::vec2(1e-6f));
  return {(inView.x / half.x + 1) / 2, (inView.y / half.y + 1) / 2, inView.z};
}

glm::vec3 Camera::screenToWorld(glm::vec3 screen) const {
  return viewportToWorld({glm::vec2(screen) / glm::max(targetSize(), glm::vec2(1)), screen.z});
}

glm::vec3 Camera::worldToScreen(glm::vec3 world) const {
  const auto viewport = worldToViewport(world);
  return {glm::vec2(viewport) * targetSize(), viewport.z};
}

glm::mat4 Camera::viewMatrix() const {
  // The product below works from right to left: move, turn back, scale. The z scale of 0 flattens
  // all depths, so the near and far planes have no effect here; they count in `sight`.
  const auto scaled = glm::scale(glm::mat4(1), {1 / std::max(size * aspect(), 1e-6f), 1 / std::max(size, 1e-6f), 0});
  return scaled * glm::mat4_cast(glm::inverse(transform->rotation())) * glm::translate(glm::mat4(1), -transform->position());
}

Sight Camera::sight() const {
  const auto seen = view();
  // Both planes are measured along the world's z, whatever the rotation: at z = -10 the default
  // planes give a box from -10 to 990.
  const float here = transform->position().z;
  return {{{seen.lower(), here + nearPlane}, {seen.upper(), here + farPlane}}, layers};
}

void Camera::render() { Rendering::paint(*this); }

}  // namespace engine
