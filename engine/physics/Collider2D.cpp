/*
 * Gives flat colliders their shape as an outline: corners in the object's own space and a radius
 * around them. The world bounds are worked out from that outline, while questions about points and
 * touching go to the current Space2D. Box and polygon can take their shape from the sprite beside
 * them when they are created; the setters of all three shapes report each write to the space.
 */
#include "engine/physics/Collider2D.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Space2D.h"
#include "engine/types/Type.h"

namespace engine {

PhysicsSpace& Collider2D::space() const { return Space2D::current(); }

Bounds Collider2D::extent() const {
  const auto shape = outline();
  if (shape.points.empty()) return {transform->position(), transform->position()};
  const auto scale = glm::abs(transform->worldScale());
  // The radius grows with the larger side of the scale: 0.5 at a scale of (2, -3) reaches 1.5 to
  // each side. The z of 0 keeps the bounds flat.
  const glm::vec3 reach(glm::vec2(shape.radius * std::max(scale.x, scale.y)), 0);
  const auto first = transform->toWorld(glm::vec3(shape.points.front(), 0));
  Bounds bounds{first, first};
  for (auto& point : shape.points) bounds.include(transform->toWorld(glm::vec3(point, 0)));
  return {bounds.lower - reach, bounds.upper + reach};
}

Rect Collider2D::confines() const {
  const auto box = bounds();
  return Rect::between(box.lower, box.upper);
}

glm::vec2 Collider2D::closestPoint(glm::vec2 point) const { return Space2D::current().closestPoint(*this, point); }
bool Collider2D::isTouching(const Collider2D& other) const { return Space2D::current().touch(*this, other); }
bool Collider2D::contains(glm::vec3 point) const { return Space2D::current().contains(*this, point); }

void Collider2D::describe(Type<Collider2D>& type) { type.base<Collider>(); }

// ---- Box

Rect BoxCollider2D::picture() const {
  const auto renderer = object->get<SpriteRenderer>();
  const auto sprite = renderer ? renderer->sprite : nullptr;
  // Without a sprite the box is a unit square around the object's origin.
  if (!sprite) return {-0.5f, -0.5f, 1, 1};
  if (!renderer->sliced) return sprite->bounds();
  // The pivot is a share of the size: a pivot of (0.5, 0) and a size of (2, 4) put the lower
  // corner at (-1, 0).
  const auto lower = -sprite->pivot * renderer->size;
  return {lower.x, lower.y, renderer->size.x, renderer->size.y};
}

void BoxCollider2D::onCreated() {
  // Must be read before size_ is written: from then on hasOwnSize() can be true, and offset()
  // would leave out the center of the sprite.
  const auto offset = this->offset();
  size_ = size();
  offset_ = offset;
  measured_ = true;
}

BoxCollider2D::Outline BoxCollider2D::outline() const {
  const auto half = size() / 2.0f, middle = offset();
  return {{middle - half, middle + glm::vec2(half.x, -half.y), middle + half, middle + glm::vec2(-half.x, half.y)}};
}

void BoxCollider2D::setSize(glm::vec2 size) {
  size_ = size;
  shapeChanged();
}

void BoxCollider2D::setOffset(glm::vec2 offset) {
  offset_ = offset;
  shapeChanged();
}

void BoxCollider2D::describe(Type<BoxCollider2D>& type) {
  type.base<Collider2D>();
  // Reads the stored values, so a box not yet measured shows a size of 0 here and not that of its
  // sprite.
  type.property("size", &BoxCollider2D::writtenSize, &BoxCollider2D::setSize)
      .property("offset", &BoxCollider2D::writtenOffset, &BoxCollider2D::setOffset);
}

// ---- Circle

void CircleCollider2D::setRadius(float radius) {
  radius_ = radius;
  shapeChanged();
}

void CircleCollider2D::setOffset(glm::vec2 offset) {
  offset_ = offset;
  shapeChanged();
}

void CircleCollider2D::describe(Type<CircleCollider2D>& type) {
  type.base<Collider2D>();
  type.property("radius", &CircleCollider2D::radius, &CircleCollider2D::setRadius)
      .property("offset", &CircleCollider2D::offset, &CircleCollider2D::setOffset);
}

// ---- Polygon

void PolygonCollider2D::onCreated() {
  if (!path_.empty()) return;
  const auto renderer = object->get<SpriteRenderer>();
  const auto sprite = renderer ? renderer->sprite : nullptr;
  // Only the first outline of the sprite is used; without one the path stays empty, and extent()
  // shrinks to the object's position.
  if (sprite && !sprite->outline().empty()) path_ = sprite->outline().front();
}

void PolygonCollider2D::setPath(std::vector<glm::vec2> path) {
  path_ = std::move(path);
  shapeChanged();
}

void PolygonCollider2D::describe(Type<PolygonCollider2D>& type) {
  type.base<Collider2D>();
  type.property("path", &PolygonCollider2D::path, &PolygonCollider2D::setPath);
}

}  // namespace engine
