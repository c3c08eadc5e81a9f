/*
 * Answers questions about the flat world in two stages: the current Space2D visits the colliders
 * for a box around the area in question, then an exact test on each one decides. What passes
 * becomes a hit with its object and body, and the results are sorted before they are cut or
 * returned, so their order does not depend on that of the visit.
 */
#include "engine/physics/Physics2D.h"

#include <algorithm>

#include "engine/physics/Space2D.h"

namespace engine {
namespace {

constexpr float kFar = 1e4f;  // no object of a game is further away

Hit2D hitOf(Collider2D& collider) {
  const auto body = collider.body();
  return {&collider, collider.object, body ? body.as<Body2D>() : Ref<Body2D>()};
}

// The smaller z is in front; at equal z the object with the higher id wins.
bool isInFront(const Hit2D& a, const Hit2D& b) {
  const float za = a.object->transform->position().z, zb = b.object->transform->position().z;
  return za != zb ? za < zb : a.object.id() > b.object.id();
}

void sortByDistance(Physics2D::Hits& hits) {
  std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance != b.distance ? a.distance < b.distance : isInFront(a, b); });
}

template <class Visit>
void visit(glm::vec2 lower, glm::vec2 upper, unsigned mask, Visit visitor) {
  // The cast relies on this space holding nothing but Collider2D objects.
  Space2D::current().visit({{lower, 0}, {upper, 0}}, mask, [&](Collider& collider) { visitor(static_cast<Collider2D&>(collider)); });
}

glm::vec2 wayOf(glm::vec2 direction, float length) {
  const float size = glm::length(direction);
  // A direction of any length will do: (3, 4) with a length of 10 gives (6, 8). A zero direction
  // gives no way at all instead of a division by zero.
  return size > 0 ? direction / size * length : glm::vec2(0);
}

}  // namespace

Physics2D::Hits Physics2D::point(glm::vec2 point, unsigned mask, int most) {
  Hits hits;
  visit(point, point, mask, [&](Collider2D& collider) {
    if (!Space2D::current().contains(collider, point)) return;
    auto hit = hitOf(collider);
    hit.point = hit.center = point;
    hits.push_back(hit);
  });
  std::stable_sort(hits.begin(), hits.end(), isInFront);
  // Cut only after sorting, so the hits in front are kept; a negative `most` gives an empty list.
  if (static_cast<int>(hits.size()) > most) hits.resize(static_cast<std::size_t>(std::max(most, 0)));
  return hits;
}

Physics2D::Hits Physics2D::rayAll(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask) {
  // Makes an infinite length finite, as the end of the ray is computed from it.
  length = std::min(length, kFar);
  const auto way = wayOf(direction, length);
  // A ray that goes nowhere becomes a question about its start, with distance and normal left at
  // 0.
  if (way == glm::vec2(0)) return point(origin, mask);
  Hits hits;
  visit(glm::min(origin, origin + way), glm::max(origin, origin + way), mask, [&](Collider2D& collider) {
    const auto found = Space2D::current().ray(collider, origin, origin + way);
    if (!found) return;
    auto hit = hitOf(collider);
    hit.point = hit.center = found->point;
    hit.normal = found->normal;
    // The share is the part of the way covered: 0.25 of a length of 20 is a distance of 5.
    hit.distance = found->share * length;
    hits.push_back(hit);
  });
  sortByDistance(hits);
  return hits;
}

std::optional<Hit2D> Physics2D::ray(glm::vec2 origin, glm::vec2 direction, float length, unsigned mask) {
  const auto hits = rayAll(origin, direction, length, mask);
  return hits.empty() ? std::nullopt : std::optional(hits.front());
}

Physics2D::Hits Physics2D::circleCast(glm::vec2 origin, float radius, glm::vec2 direction, float distance, unsigned mask) {
  distance = std::min(distance, kFar);
  const auto way = wayOf(direction, distance);
  Hits hits;
  // The box is widened by the radius, since the circle also touches what lies beside the path of
  // its center.
  visit(glm::min(origin, origin + way) - radius, glm::max(origin, origin + way) + radius, mask, [&](Collider2D& collider) {
    const auto found = Space2D::current().circleCast(collider, origin, origin + way, radius);
    if (!found) return;
    auto hit = hitOf(collider);
    hit.point = found->point;
    hit.normal = found->normal;
    // Where the circle's center is at the hit, while `point` is the place of contact: a way of
    // (10, 0) and a share of 0.3 put it 3 to the right of the origin.
    hit.center = origin + way * found->share;
    hit.distance = found->share * distance;
    hits.push_back(hit);
  });
  sortByDistance(hits);
  return hits;
}

std::vector<Ref<Collider2D>> Physics2D::overlapBox(glm::vec2 center, glm::vec2 size, float angle, unsigned mask, int most) {
  std::vector<Ref<Collider2D>> found;
  // Half the diagonal covers the box at any angle: a size of (3, 4) reaches 2.5.
  const float reach = glm::length(size) / 2;
  visit(center - reach, center + reach, mask, [&](Collider2D& collider) {
    if (Space2D::current().overlapsBox(collider, center, size, angle)) found.push_back(&collider);
  });
  // Sorted before the cut, so that a small `most` keeps the objects with the lowest ids.
  std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return a->object->id() < b->object->id(); });
  if (static_cast<int>(found.size()) > most) found.resize(static_cast<std::size_t>(std::max(most, 0)));
  return found;
}

glm::vec2 Physics2D::gravity() { return Space2D::current().gravity(); }
void Physics2D::setGravity(glm::vec2 gravity) { Space2D::current().setGravity(gravity); }

}  // namespace engine
