#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/input/Screen.h"

namespace engine {
namespace {

Static<std::vector<Canvas*>> active;

// From the top of the scene down, one number a level.
std::vector<int> placeInTree(const Transform* transform) {
  std::vector<int> place;
  for (; transform; transform = transform->parent()) place.push_back(transform->siblingIndex());
  std::reverse(place.begin(), place.end());
  return place;
}

float cross(glm::vec2 a, glm::vec2 b) { return a.x * b.y - a.y * b.x; }

// Whichever way round the corners run; an area squeezed to nothing holds nothing.
bool isInside(const std::array<glm::vec2, 4>& corners, glm::vec2 point) {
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

Canvas::~Canvas() = default;

void Canvas::describe(Type<Canvas>& type) {
  type.base<UiRect>()
      .property("reference", &Canvas::reference, &Canvas::setReference)
      .property("match", &Canvas::match, &Canvas::setMatch)
      .field("order", &Canvas::order_)
      .field("receivesHits", &Canvas::receivesHits)
      .property("space", &Canvas::space, &Canvas::setSpace);
}

void Canvas::onCreated() {
  UiRect::onCreated();
  fit();
}

void Canvas::onEnabled() {
  active->push_back(this);
  fit();
}

void Canvas::onDisabled() { std::erase(*active, this); }

std::vector<Canvas*> Canvas::all() {
  std::vector<std::pair<std::vector<int>, Canvas*>> placed;
  for (auto* canvas : *active)
    if (canvas->isAlive() && !canvas->isNested()) placed.emplace_back(placeInTree(canvas->transform), canvas);
  std::sort(placed.begin(), placed.end());
  std::vector<Canvas*> canvases;
  for (auto& [place, canvas] : placed) canvases.push_back(canvas);
  return canvases;
}

Canvas* Canvas::outer() const {
  const auto* parent = transform->parent();
  return parent ? parent->object->getInParents<Canvas>().get() : nullptr;
}

const Canvas& Canvas::outermost() const {
  const auto* canvas = this;
  while (const auto* next = canvas->outer()) canvas = next;
  return *canvas;
}

CanvasSpace Canvas::space() const { return outermost().space_; }

void Canvas::setSpace(CanvasSpace space) {
  space_ = space;
  fit();
}

void Canvas::setReference(glm::vec2 size) {
  reference_ = size;
  fit();
}

void Canvas::setMatch(float match) {
  match_ = match;
  fit();
}

int Canvas::order() const {
  if (order_) return *order_;
  const auto* outer = this->outer();
  return outer ? outer->order() : 0;
}

bool Canvas::isBehind(const Canvas& other) const {
  const auto &own = outermost(), &others = other.outermost();
  const auto key = [](const Canvas& outermost, const Canvas& canvas) {
    return std::make_tuple(outermost.space_ == CanvasSpace::Overlay, outermost.order(), canvas.order());
  };
  return key(own, *this) < key(others, other);
}

float Canvas::scaleFactor() const {
  const auto& canvas = outermost();
  const auto reference = canvas.reference_;
  if (canvas.space_ == CanvasSpace::World || reference.x <= 0 || reference.y <= 0) return 1;
  const auto ratio = glm::max(Screen::size(), glm::vec2(1)) / reference;
  return std::pow(ratio.x, 1 - canvas.match_) * std::pow(ratio.y, canvas.match_);
}

void Canvas::fit() {
  if (space_ == CanvasSpace::World || isNested()) return;
  const auto scale = scaleFactor();
  setSizeDelta(Screen::size() / scale);
  moveTo(glm::vec3(Screen::size() * pivot(), 0), glm::quat(1, 0, 0, 0), scale);
}

void Canvas::fitAll() {
  for (auto* canvas : *active) canvas->fit();
}

// Only what differs is written, so that a canvas that stays where it is costs nothing.
void Canvas::moveTo(glm::vec3 position, glm::quat rotation, float scale) {
  const auto outer = transform->parent() ? transform->parent()->worldScale() : glm::vec3(1);
  const glm::vec3 local(outer.x == 0 ? 0 : scale / outer.x, outer.y == 0 ? 0 : scale / outer.y, outer.z == 0 ? 0 : scale / outer.z);
  if (transform->localScale() != local) transform->setLocalScale(local);
  if (transform->rotation() != rotation) transform->setRotation(rotation);
  if (transform->position() != position) transform->setPosition(position);
}

glm::vec2 Canvas::toScreen(glm::vec3 world) const { return glm::vec2(world); }

glm::vec3 Canvas::worldPoint(glm::vec2 screenPoint, const Transform& plane) const {
  const glm::vec3 start(screenPoint, 0), direction(0, 0, 1);
  const auto facing = plane.forward();
  const float slope = glm::dot(direction, facing);
  if (std::abs(slope) < 1e-6f) return start;
  return start + direction * (glm::dot(plane.position() - start, facing) / slope);
}

bool Canvas::isOnScreenAt(const UiRect& rect, glm::vec2 screenPoint) const {
  const auto size = rect.size();
  if (size.x <= 0 || size.y <= 0) return false;
  std::array<glm::vec2, 4> corners;
  const auto world = rect.worldCorners();
  std::transform(world.begin(), world.end(), corners.begin(), [this](glm::vec3 corner) { return toScreen(corner); });
  return isInside(corners, screenPoint);
}

}  // namespace engine
