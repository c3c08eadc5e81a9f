/*
 * Answers ray, sphere and box queries against the current Space3D. The queries share one path: a
 * box around the searched region picks candidates through Space3D::visit, triggers are filtered
 * out if asked, and an exact test then decides for each remaining collider. Casts turn their hits
 * into Hit3D and sort them by distance, while box overlaps keep the order in which the space
 * visits. Nothing is stored here between calls.
 */
#include "engine/physics/Physics3D.h"

#include <algorithm>

#include "engine/physics/Space3D.h"

namespace engine {
namespace {

constexpr float kFar = 1e4f;  // no object of a house is further away

// Filters triggers before the visitor runs, so the exact tests are not spent on them. The cast
// needs the space to hold nothing but Collider3D.
template <class Visit>
void visit(const Bounds& area, unsigned mask, Triggers triggers, Visit visitor) {
  Space3D::current().visit(area, mask, [&](Collider& collider) {
    if (triggers == Triggers::Include || !collider.isTrigger()) visitor(static_cast<Collider3D&>(collider));
  });
}

// The share is the hit's fraction of the way, so a share of 0.25 on a length of 8 gives a distance
// of 2.
Hit3D hitOf(Collider3D& collider, const Space3D::RayHit& found, float length) {
  const auto body = collider.body();
  return {&collider, collider.object, body ? body.as<Body3D>() : Ref<Body3D>(), found.point, found.normal, found.share * length};
}

template <class Find>
Physics3D::Hits along(glm::vec3 origin, glm::vec3 direction, float length, float radius, unsigned mask, Triggers triggers, Find find) {
  // An infinite length times a direction component of 0 would give NaN in the end point. The
  // shortened length is also the one that shares are multiplied with below.
  length = std::min(length, kFar);
  const float size = glm::length(direction);
  // A zero direction cannot be normalised, so the way shrinks to the origin.
  const auto end = origin + (size > 0 ? direction / size * length : glm::vec3(0));
  Physics3D::Hits hits;
  // The minimum and maximum are taken for each axis, since the direction may be negative. From x =
  // 5 to x = 2 with radius 0.5 the box spans 1.5 to 5.5.
  visit({glm::min(origin, end) - radius, glm::max(origin, end) + radius}, mask, triggers, [&](Collider3D& collider) {
    if (const auto found = find(collider, end)) hits.push_back(hitOf(collider, *found, length));
  });
  // Stable, so hits at equal distance stay in the order of the visit.
  std::stable_sort(hits.begin(), hits.end(), [](auto& a, auto& b) { return a.distance < b.distance; });
  return hits;
}

}  // namespace

Physics3D::Hits Physics3D::rayAll(glm::vec3 origin, glm::vec3 direction, float length, unsigned mask, Triggers triggers, int most) {
  auto hits = along(origin, direction, length, 0, mask, triggers,
                    [&](Collider3D& collider, glm::vec3 end) { return Space3D::current().ray(collider, origin, end); });
  // Cutting comes after sorting and so keeps the nearest hits. A negative limit counts as 0.
  if (static_cast<int>(hits.size()) > most) hits.resize(static_cast<std::size_t>(std::max(most, 0)));
  return hits;
}

std::optional<Hit3D> Physics3D::ray(glm::vec3 origin, glm::vec3 direction, float length, unsigned mask, Triggers triggers) {
  const auto hits = rayAll(origin, direction, length, mask, triggers);
  return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::optional<Hit3D> Physics3D::sphereCast(glm::vec3 origin, float radius, glm::vec3 direction, float length, unsigned mask, Triggers triggers) {
  const auto hits = along(origin, direction, length, radius, mask, triggers,
                          [&](Collider3D& collider, glm::vec3 end) { return Space3D::current().sphereCast(collider, origin, end, radius); });
  return hits.empty() ? std::nullopt : std::optional(hits.front());
}

std::vector<Ref<Collider3D>> Physics3D::overlapBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation, unsigned mask, Triggers triggers,
                                                   int most) {
  std::vector<Ref<Collider3D>> found;
  // Half the diagonal reaches every corner however the box is rotated: a half size of (1, 2, 2)
  // gives 3.
  const float reach = glm::length(halfSize);
  visit({center - reach, center + reach}, mask, triggers, [&](Collider3D& collider) {
    // The visit cannot be stopped early, so once the limit is reached the count is tested first
    // and spares the exact test.
    if (static_cast<int>(found.size()) < most && Space3D::current().overlapsBox(collider, center, halfSize, rotation)) found.push_back(&collider);
  });
  return found;
}

bool Physics3D::checkBox(glm::vec3 center, glm::vec3 halfSize, glm::quat rotation, unsigned mask, Triggers triggers) {
  // A limit of 1 ends the exact tests after the first collider found.
  return !overlapBox(center, halfSize, rotation, mask, triggers, 1).empty();
}

void Physics3D::ignoreLayers(int a, int b) { Space3D::current().ignoreLayers(a, b); }
void Physics3D::ignorePair(const Collider3D& a, const Collider3D& b) { Space3D::current().ignorePair(a, b); }

}  // namespace engine
