/*
 * Sizes and places outermost canvases to match the screen or a camera, sorts canvases for drawing,
 * and converts between screen points and world positions. Enabled canvases register in a shared
 * list, which updateAll() and inOrder() walk. Nested canvases take space, camera and scale from
 * the outermost one, while layer and order pass down level by level until a canvas sets its own.
 * Most setters that affect the layout end in fit(), which derives the size from viewSize() and
 * scaleFactor() and hands the placement to moveTo().
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Screen.h"
#include "engine/ui/Interface.h"

namespace engine {
namespace {

Static<std::vector<Canvas*>> active;

// The position of an object in the scene tree: its index among its siblings on each level, from the top down.
std::vector<int> placeInTree(const Transform* transform) {
  // Collected from the object upwards, then reversed so that comparison starts at the root: {1, 2}
  // sorts after its parent {1} and before {2}.
  std::vector<int> place;
  for (; transform; transform = transform->parent()) place.push_back(transform->siblingIndex());
  std::reverse(place.begin(), place.end());
  return place;
}

float cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }

// Accepts corners in either direction of rotation. A rectangle without an area contains no point.
bool isInside(const std::array<glm::vec2, 4>& corners, glm::vec2 point) {
  // Inside means on the same side of all four edges; a point exactly on an edge sets neither flag
  // for it and still counts. The area is summed from doubled triangles around corner 0, 12 for a 2
  // by 3 rectangle, with a sign that depends on the direction of rotation.
  bool left = false, right = false;
  float area = 0;
  for (int i = 0; i < 4; ++i) {
    const auto from = corners[i], to = corners[(i + 1) % 4];
    const float side = cross(to - from, point - from);
    left |= side > 0;
    right |= side < 0;
    area += cross(from - corners[0], to - corners[0]);
  }
  return left != right && std::abs(area) > 1e-6f;
}

}  // namespace

Canvas::Canvas() {
  Screen::sizeChanged.add(this, &Canvas::fit);
  fit();
}

void Canvas::describe(Type<Canvas>& type) {
  // Match, layer and order are described by their optional values, not by match(), sortingLayer()
  // and sortingOrder(). Those return derived or inherited results, and storing an inherited layer
  // or order would make hasOwnOrder() true.
  type.base<UiRect>()
      .property("camera", &Canvas::camera, &Canvas::setCamera)
      .property("distance", &Canvas::distance, &Canvas::setDistance)
      .field("match", &Canvas::match_)
      .property("reference", &Canvas::reference, &Canvas::setReference)
      .property("sortingLayer", &Canvas::ownLayer, &Canvas::setOwnLayer)
      .field("sortingOrder", &Canvas::order_)
      .field("receivesHits", &Canvas::receivesHits)
      .property("space", &Canvas::space, &Canvas::setSpace);
}

void Canvas::onCreated() {
  UiRect::onCreated();
  fit();
}

void Canvas::onEnabled() {
  active->push_back(this);
  // updateAll() skips a disabled canvas, so its size may be outdated by now.
  fit();
}

void Canvas::onDisabled() { std::erase(*active, this); }

std::vector<Canvas*> Canvas::inOrder() {
  std::vector<std::pair<std::vector<int>, Canvas*>> placed;
  for (auto* canvas : *active)
    if (canvas->isAlive() && canvas->hasOwnOrder()) placed.emplace_back(placeInTree(canvas->transform), canvas);
  // Sorting by place in the tree first gives canvases with equal sort keys a fixed order, which
  // the stable sort below preserves.
  std::sort(placed.begin(), placed.end());
  std::vector<Canvas*> canvases;
  for (auto& [place, canvas] : placed) canvases.push_back(canvas);
  std::stable_sort(canvases.begin(), canvases.end(), [](auto* a, auto* b) { return a->isBehind(*b); });
  return canvases;
}

void Canvas::updateAll() {
  for (auto* canvas : *active) canvas->fit();
}

// The search starts at the parent, so a canvas cannot find itself and the loop in outermost()
// ends.
Canvas* Canvas::outer() const {
  const auto* parent = transform->parent();
  return parent ? parent->object->getInParents<Canvas>().get() : nullptr;
}

const Canvas& Canvas::outermost() const {
  const auto* canvas = this;
  while (const auto* next = canvas->outer()) canvas = next;
  return *canvas;
}

void Canvas::setSpace(CanvasSpace space) {
  // On a nested canvas this value is stored, but space() keeps returning that of the outermost
  // one.
  space_ = space;
  fit();
}

Ref<Camera> Canvas::camera() const { return outermost().camera_; }

void Canvas::setCamera(Ref<Camera> camera) {
  camera_ = camera;
  fit();
}

void Canvas::setDistance(float distance) {
  distance_ = distance;
  fit();
}

void Canvas::setReference(glm::vec2 size) {
  reference_ = size;
  fit();
}

float Canvas::match() const {
  // The smaller ratio decides: a 1000 by 1000 reference in a 500 by 1000 view gives ratios 0.5 and
  // 1, so match 0 and scale 0.5, and the full width still fits. The lower limit of 1 avoids
  // division by an unset reference of zero.
  const auto ratio = viewSize() / glm::max(reference_, glm::vec2(1));
  return match_.value_or(ratio.x < ratio.y ? 0 : 1);
}

void Canvas::setMatch(float match) {
  match_ = match;
  fit();
}

SortKey Canvas::sortKey() const {
  const auto* outer = this->outer();
  // Starts from the inherited key and replaces only what is set here; the depth is always the
  // canvas's own.
  auto key = outer ? outer->sortKey() : SortKey{};
  if (layer_) key.layer = *layer_;
  if (order_) key.order = *order_;
  key.depth = transform->position().z;
  return key;
}

// Overlays are drawn after all other canvases, in the order of their outermost canvas first, so that what lies inside
// an overlay stays with it.
bool Canvas::isBehind(const Canvas& other) const {
  const bool over = space() == CanvasSpace::Overlay, otherIsOver = other.space() == CanvasSpace::Overlay;
  if (over != otherIsOver) return otherIsOver;
  const auto own = sortKey(), others = other.sortKey();
  // Between overlays, layer and depth play no part.
  if (over) return std::pair(outermost().sortingOrder(), own.order) < std::pair(other.outermost().sortingOrder(), others.order);
  // Depth is negated so that the farther canvas comes first: z 10 lies behind z 2.
  return std::make_tuple(own.layer, own.order, -own.depth) < std::make_tuple(others.layer, others.order, -others.depth);
}

// Null when no camera is set and there is no main camera; callers have to handle that.
const Camera* Canvas::eye() const {
  const auto& canvas = outermost();
  if (canvas.camera_) return canvas.camera_.get();
  return Camera::main().get();
}

glm::vec2 Canvas::viewSize() const {
  const auto* camera = space() == CanvasSpace::Camera ? eye() : nullptr;
  // At least one pixel each way, since fit() divides by the height and by a scale derived from
  // this size.
  return glm::max(camera ? camera->targetSize() : Screen::size(), glm::vec2(1));
}

float Canvas::scaleFactor() const {
  const auto& canvas = outermost();
  const auto reference = canvas.reference_;
  if (canvas.space_ == CanvasSpace::World || reference.x <= 0 || reference.y <= 0) return 1;
  const auto ratio = viewSize() / reference;
  // Blends both ratios as powers: with ratios 2 and 0.5, match 0 gives 2, match 1 gives 0.5 and
  // match 0.5 gives 1.
  return std::pow(ratio.x, 1 - canvas.match()) * std::pow(ratio.y, canvas.match());
}

void Canvas::fit() {
  // World canvases keep the size and place they were given, and nested ones are laid out as
  // ordinary rectangles.
  if (space_ == CanvasSpace::World || outer()) return;
  const auto pixels = viewSize();
  const auto scale = scaleFactor();
  if (space_ == CanvasSpace::Overlay) {
    // Size times scale must cover the view: 1920 by 1080 pixels at scale 2 make a canvas of 960 by
    // 540 units. The position is that of the pivot, hence the offset.
    setSizeDelta(pixels / scale);
    moveTo(glm::vec3(pixels * pivot(), 0), glm::quat(1, 0, 0, 0), scale);
  } else if (const auto* camera = eye()) {
    setSizeDelta(pixels / scale);
    // Twice the camera's size over the pixel height is the world length of one pixel: size 5 and
    // 1000 pixels give 0.01.
    moveTo(camera->viewportToWorld({pivot(), distance_}), camera->transform->rotation(), 2 * camera->size / pixels.y * scale);
  }
}

// Writes only what differs, so that a canvas that stays where it is costs nothing.
void Canvas::moveTo(glm::vec3 position, glm::quat rotation, float scale) {
  // The wanted scale is in world terms, so the parent's is divided out: 1 under a parent scaled by
  // 2 becomes 0.5. An axis that the parent scales to zero stays 0.
  const auto outer = transform->parent() ? transform->parent()->worldScale() : glm::vec3(1);
  glm::vec3 local(0);
  for (int axis = 0; axis < 3; ++axis)
    if (outer[axis] != 0) local[axis] = scale / outer[axis];
  if (transform->localScale() != local) transform->setLocalScale(local);
  if (transform->rotation() != rotation) transform->setRotation(rotation);
  if (transform->position() != position) transform->setPosition(position);
}

void Canvas::show(DrawList& list, const Camera& camera) {
  if (!hasOwnOrder()) return;
  // A canvas that belongs to one camera must not appear in the picture of another one: a camera that photographs the
  // scene would else show the buttons, too.
  if (space() == CanvasSpace::Camera && &camera != eye()) return;
  const float depth = camera.worldToViewport(transform->position()).z;
  // The camera's layers are a bit mask, tested at the object's layer. The near and far limits
  // apply to the canvas position alone, not to its corners.
  if (!(camera.layers >> object->layer & 1) || depth < camera.nearPlane || depth > camera.farPlane) return;
  CanvasContent(*this).paint(list);
}

glm::vec2 Canvas::toScreen(glm::vec3 world) const {
  const auto* camera = space() == CanvasSpace::Overlay ? nullptr : eye();
  return camera ? glm::vec2(camera->worldToScreen(world)) : glm::vec2(world);
}

PixelGrid Canvas::pixelGrid() const {
  // On an overlay a world unit is a pixel, so the grid starts at zero with step 1.
  if (space() == CanvasSpace::Overlay) return {{0, 0}, 1};
  const auto* camera = eye();
  return camera ? PixelGrid{camera->view().lower(), 2 * camera->size / camera->targetSize().y} : PixelGrid{};
}

glm::vec3 Canvas::worldPoint(glm::vec2 screenPoint, const Transform& plane) const {
  const auto* camera = space() == CanvasSpace::Overlay ? nullptr : eye();
  const auto start = camera ? camera->screenToWorld({screenPoint, 0}) : glm::vec3(screenPoint, 0);
  // Every screen point uses the camera's forward direction, so the lines are parallel.
  const auto direction = camera ? camera->transform->forward() : glm::vec3(0, 0, 1);
  const auto facing = plane.forward();
  const float slope = glm::dot(direction, facing);
  // A line parallel to the plane never meets it; the starting point is returned instead of
  // dividing by almost zero.
  if (std::abs(slope) < 1e-6f) return start;
  return start + direction * (glm::dot(plane.position() - start, facing) / slope);
}

std::vector<Ref<SceneObject>> Canvas::elementsUnder(glm::vec2 screenPoint) const { return Interface::elementsUnder(screenPoint, this); }

bool Canvas::isOnScreenAt(const UiRect& rect, glm::vec2 screenPoint) const {
  const auto size = rect.size();
  // Without a camera toScreen() would return plain world coordinates, so a canvas that needs one
  // is never hit.
  if (size.x <= 0 || size.y <= 0 || (space() != CanvasSpace::Overlay && !eye())) return false;
  std::array<glm::vec2, 4> corners;
  // Testing projected corners rather than a box keeps rotated rectangles exact.
  const auto world = rect.worldCorners();
  std::transform(world.begin(), world.end(), corners.begin(), [this](glm::vec3 corner) { return toScreen(corner); });
  return isInside(corners, screenPoint);
}

}  // namespace engine
