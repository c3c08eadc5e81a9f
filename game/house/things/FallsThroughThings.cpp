/*
 * Switches off collisions between this object and what it lands on. Things with the ignore tag are
 * let through at first contact, others once they have held the object up for long enough. Contacts
 * set `isHeldUp`; each physics step turns that flag into time in `heldFor` and clears it.
 */
#include "game/house/things/FallsThroughThings.h"

#include <algorithm>

#include "engine/physics/Physics3D.h"
#include "game/backbone/GameManager.h"

namespace nibbets {

void FallsThroughThings::onCreated() {
  body = object->get<Body3D>();
  collider = object->get<Collider3D>();
}

// An object that trembles on top of a thing loses contact for single steps, so `heldFor` decreases slowly instead of starting
// again at 0.
void FallsThroughThings::onPhysicsStep() {
  if (isHeldUp)
    heldFor += Time::kPhysicsStep;
  else
    heldFor = std::max(heldFor - Time::kPhysicsStep, 0.0f);
  isHeldUp = false;
}

void FallsThroughThings::onContactEnter(const Contact& contact) {
  if (contact.object && contact.object->tag == GameManager::TAG_COLLISION_IGNORE) PassThrough(contact);
}

void FallsThroughThings::onContactStay(const Contact& contact) {
  constexpr float kPatience = 0.3f, kUpwards = 0.5f;
  if (!body || body->isKinematic() || !contact.object || MayRestOn(*contact.object)) return;
  // A unit normal with y above 0.5 leans less than 60 degrees from straight up, so touching a wall
  // does not count as being held up.
  if (std::ranges::none_of(contact.points, [](auto& point) { return point.normal.y > kUpwards; })) return;
  isHeldUp = true;
  if (heldFor >= kPatience) PassThrough(contact);
}

bool FallsThroughThings::MayRestOn(const SceneObject& thing) const {
  const auto other = thing.get<FallsThroughThings>();
  return thing.tag == "Floor" || (piles && other && other->piles);
}

void FallsThroughThings::PassThrough(const Contact& contact) const {
  if (const auto other = contact.collider.as<Collider3D>(); other && collider) Physics3D::ignorePair(*collider, *other);
}

}  // namespace nibbets
