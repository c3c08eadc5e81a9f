/*
 * Moves a creature that is not walking: it lets it fall to the floor or flies it straight to a
 * target. `state` names the present motion, and `ManualUpdate` advances it. Falls and flights have
 * their own end callbacks, while an interruption that is not instant waits in `interruption` until
 * the motion ends. Every end goes through `Rest`, which leaves the body without gravity or speed.
 */
#include "game/creatures/behaviour/AnimalMotor.h"

#include <algorithm>

#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/IEndable.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {
namespace {

constexpr float kFastest = 10;

float Clamped(float speed) { return std::clamp(speed, -kFastest, kFastest); }

}  // namespace

void AnimalMotor::onCreated() {
  animal = object->get<GrownAnimal>();
  rb = object->get<Body3D>();
  collider = object->get<Collider3D>();
  Rest();
}

void AnimalMotor::Hang() {
  if (rb) rb->usesGravity = false;
  if (collider) collider->setTrigger(false);
}

void AnimalMotor::Rest() {
  if (collider) collider->setTrigger(true);
  if (!rb) return;
  rb->usesGravity = false;
  rb->setKinematic(true);
  rb->velocity = {};
}

void AnimalMotor::ManualUpdate() {
  // The tests stand one after the other, so a flight that starts from the callback of a landing
  // makes its first step in the same update.
  if (state == MOTOR_STATE::Fall) Fall();
  if (state == MOTOR_STATE::Fly) Fly();
}

// ---- Falling

void AnimalMotor::StartFall(bool draggedOnMesh, Callback onComplete) {
  fallCallback = std::move(onComplete);
  state = MOTOR_STATE::Fall;
  const auto place = transform->position();
  // The depth is brought within the floor's limits first, so that there is floor below to land on.
  transform->setPosition({place.x, place.y, std::clamp(place.z, HouseFloor::LIMIT_BOUNDS_FRONT_Z, HouseFloor::LIMIT_BOUNDS_BACK_Z)});
  // Without a body there is nothing for gravity to pull, so the creature lands at once and its
  // callback runs before this returns.
  if (!rb) return EndFall();
  if (collider) collider->setTrigger(false);
  rb->usesGravity = true;
  rb->setKinematic(false);
  // A throw keeps its speed sideways and upwards, up to 10 each way: (14, -3) becomes (10, -3). A
  // creature dragged on the mesh drops from rest.
  rb->velocity = draggedOnMesh ? glm::vec3(0) : glm::vec3(Clamped(rb->velocity.x), Clamped(rb->velocity.y), 0);
}

void AnimalMotor::Fall() {
  auto place = transform->position();
  if (HouseAreas::Instance && HouseAreas::Instance->activeAreaConfinerController) {
    constexpr float kWall = 1.5f;
    const auto area = HouseAreas::Instance->activeAreaConfinerController->Bounds();
    // Leaves room for the creature's height: an area from 0 to 12 and a body of 4 give 8. For a
    // body taller than the area the lower edge is used, since `clamp` needs its bounds in order.
    const float highest = std::max(area.upper.y - animal->skeletonAnimation->bounds().size().y, area.lower.y);
    place.x = std::max(std::min(place.x, area.upper.x - kWall), area.lower.x + kWall);
    place.y = std::clamp(place.y, area.lower.y, highest);
    // Ends the rise at the ceiling, or the creature would stick there until gravity had used up
    // its speed.
    if (place.y == highest) rb->velocity.y = 0;
  }
  rb->velocity = {Clamped(rb->velocity.x), Clamped(rb->velocity.y), rb->velocity.z};
  transform->setPosition(place);
  // Usually a contact with the floor ends the fall; this also ends it where the floor has a gap.
  if (place.y <= HouseFloor::GetFloorYFromZStatic(place.z) && rb->velocity.y <= 0) EndFall();
}

void AnimalMotor::onContactStay(const Contact& contact) {
  if (state == MOTOR_STATE::Fall && contact.object && contact.object->tag == "Floor") EndFall();
}

void AnimalMotor::EndFall() {
  constexpr float kNearMesh = 25;
  Rest();
  // Set before the callbacks, since they may start the next motion, which this would otherwise
  // overwrite.
  state = MOTOR_STATE::Idle;
  if (const auto near = NavMesh::sample(transform->position(), kNearMesh)) transform->setPosition(near->point);
  PushOthersBack();
  const auto place = transform->position();
  // The mesh gives the place, but the height is taken from the floor at that depth.
  transform->setPosition({place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z});

  const auto landed = std::exchange(fallCallback, {});
  // A waiting interruption takes the place of the landing callback. Both are emptied before the
  // call, so a new fall can store its own.
  const auto interrupted = std::exchange(interruption, {});
  if (const auto& callback = interrupted ? interrupted : landed) callback();
  // The callback of an interruption may leave the body state at `Falling`, although the creature has landed.
  if (animal && animal->bodyState() == GrownAnimal::ANIMAL_BODY_STATE::Falling && state == MOTOR_STATE::Idle)
    animal->ChangeBodyState(GrownAnimal::ANIMAL_BODY_STATE::None);
}

// Moves creatures that stand at the landing place a little to the back, so that no two stand inside each other.
void AnimalMotor::PushOthersBack() {
  constexpr float kAbove = 25, kDeep = 50, kStep = 0.1f;
  const auto place = transform->position();
  for (auto& hit : Physics3D::rayAll({place.x, kAbove, place.z}, {0, -1, 0}, kDeep, Layers::mask({"Animal"}))) {
    const auto other = hit.object->get<GrownAnimal>();
    if (!other || other == animal || other->bodyState() != GrownAnimal::ANIMAL_BODY_STATE::Idle) continue;
    const auto where = other->transform->position();
    other->transform->setPosition({where.x, HouseFloor::GetFloorYFromZStatic(where.z + kStep), where.z + kStep});
  }
}

// ---- Flying into a place

void AnimalMotor::StartFlightInto(glm::vec3 target, std::function<void(bool)> callback, float speed) {
  flightCallback = std::move(callback);
  flightTarget = target;
  flightSpeed = speed;
  if (rb) rb->velocity = {};
  state = MOTOR_STATE::Fly;
}

void AnimalMotor::Fly() {
  const auto way = flightTarget - transform->position();
  const float step = flightSpeed * Time::delta(), left = glm::length(way);
  // Covers the share of the way that fits into this frame: with a step of 0.2 and 5 left, 4
  // percent. A rest no longer than the step is taken whole below, which avoids overshooting and a
  // division by 0.
  if (left > step) return transform->setPosition(transform->position() + way * (step / left));
  transform->setPosition(flightTarget);
  Rest();
  state = MOTOR_STATE::Idle;
  // Taken out before the arrival callback, which may begin something new. The interruption then
  // goes through the creature, so that it stops this as well.
  const auto waiting = std::exchange(interruption, {});
  if (const auto arrived = std::exchange(flightCallback, {})) arrived(true);
  if (waiting) animal->GetInterrupted(false, waiting);
}

// ---- Interruptions

void AnimalMotor::InterruptFall(bool instant, Callback callback) {
  if (instant) return StopAtOnce(std::move(callback));
  // A fall that may run to its end is treated like a drag: the callback waits for the landing.
  InterruptDrag(false, std::move(callback));
}

void AnimalMotor::InterruptDrag(bool instant, Callback callback) {
  if (instant) {
    animal->ForgetDrag();
    return StopAtOnce(std::move(callback));
  }
  // Joined to callbacks that already wait, so that an earlier interruption is not lost.
  interruption = Both(std::move(interruption), std::move(callback));
}

void AnimalMotor::StopAtOnce(Callback callback) {
  Rest();
  state = MOTOR_STATE::Idle;
  // The landing callback is dropped without a call, since the creature did not land. A flight is
  // told that it failed, then earlier interruptions run, and the present one comes last.
  fallCallback = {};
  const auto waiting = std::exchange(interruption, {});
  if (const auto flight = std::exchange(flightCallback, {})) flight(false);
  if (waiting) waiting();
  if (callback) callback();
}

}  // namespace nibbets
