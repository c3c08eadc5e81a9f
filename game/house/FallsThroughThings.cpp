/*
 * Lets a body drop through things that it should not rest on, by switching off collisions for one
 * pair of colliders at a time. Each physics step updates how long the body has stood still, and
 * the contact callbacks decide with that time or with the other object's tag.
 */
#include "game/house/FallsThroughThings.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/Physics3D.h"
#include "game/backbone/GameManager.h"

namespace nibbets {

void FallsThroughThings::onCreated() {
  body = object->get<Body3D>();
  collider = object->get<Collider3D>();
}

void FallsThroughThings::onPhysicsStep() {
  constexpr float kStill = 0.05f;
  const bool isStill = body && !body->isKinematic() && std::abs(body->velocity.y) < kStill;
  // One step of movement starts the count again, so the short standstill at the top of a bounce
  // does not use up the patience in `onContactStay`.
  stillFor = isStill ? stillFor + Time::kPhysicsStep : 0;
}

void FallsThroughThings::onContactEnter(const Contact& contact) {
  if (contact.object && contact.object->tag == GameManager::TAG_COLLISION_IGNORE) PassThrough(contact);
}

void FallsThroughThings::onContactStay(const Contact& contact) {
  constexpr float kPatience = 0.3f, kUpwards = 0.5f;
  if (stillFor < kPatience || !contact.object || contact.object->tag == "Floor") return;
  const bool isBelow = std::ranges::any_of(contact.points, [](auto& point) { return point.normal.y > kUpwards; });
  if (isBelow) PassThrough(contact);
}

void FallsThroughThings::PassThrough(const Contact& contact) const {
  if (const auto other = contact.collider.as<Collider3D>(); other && collider) Physics3D::ignorePair(*collider, *other);
}

}  // namespace nibbets
