/*
 * Turns finger positions on the screen into a place for the carried thing. Begin sets the starting
 * state, ChooseTarget then decides between pushing along the floor and lifting, and Approach moves
 * the thing towards the result. The finger gives x and height, while dragTargetZ holds the depth
 * separately. StayInside and InSight correct a place afterwards and need no drag state. Smaller z
 * means nearer to the viewer.
 */
#include "game/house/CarriedThing.h"

#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics2D.h"
#include "game/backbone/camera/CameraController.h"
#include "game/house/HouseAreas.h"
#include "game/house/places/HouseFloor.h"

namespace nibbets {

glm::vec3 CarriedThing::WorldPoint(glm::vec3 screenPoint) { return Camera::main()->screenToWorld(screenPoint); }
float CarriedThing::InReach(float depth) { return std::clamp(depth, HouseFloor::LIMIT_DRAG_FRONT_Z, HouseFloor::LIMIT_DRAG_BACK_Z); }

void CarriedThing::Begin(const Transform& thing, glm::vec3 touchPos, glm::vec3 offset) {
  touchOffset = offset;
  screenSpacePos = touchPos;
  lastTouchPos = WorldPoint(touchPos);
  targetPos = thing.position();
  dragTargetZ = std::min(thing.position().z, HouseFloor::LIMIT_DRAG_BACK_Z);
  lastDragWasHeight = false;
}

void CarriedThing::ChooseTarget(const Transform& thing, glm::vec3 touchPos, TouchPhase phase, float reach, BelowFloor below) {
  constexpr float kOnMesh = 0.5f;
  const auto finger = WorldPoint(touchPos);
  const auto& cameras = CameraController::Instance;
  const bool cameraMoved = cameras && Camera::main()->transform->position().x != cameras->LastCameraPos().x;
  if (finger != lastTouchPos || cameraMoved) {
    const auto hit = Physics3D::ray(WorldPoint(touchPos + touchOffset), Camera::main()->transform->forward(), reach, Layers::mask({"Background"}));
    const auto floor = hit ? NavMesh::sample(hit->point, kOnMesh, 1) : std::nullopt;
    // Pushing needs walkable floor near the hit, a finger that has not gone up, and a floor point
    // no deeper than the target. A purely sideways movement therefore still counts as a push.
    if (floor && finger.y <= lastTouchPos.y && floor->point.z <= targetPos.z) {
      lastTouchPos = finger;
      lastDragWasHeight = false;
      targetPos = hit->point;
      dragTargetZ = hit->point.z;
    } else if (below == BelowFloor::Rises || !hit || finger.y >= hit->collider->bounds().lower.y) {
      // With `Stays` and a finger under the lower edge of what the ray hit, this branch is
      // skipped. lastTouchPos then keeps its old value, so the next call still compares with the
      // point from before.
      lastTouchPos = finger;
      lastDragWasHeight = true;
      Lift(thing, touchPos);
    }
  }
  // A resting finger takes over the depth the thing has reached, which ends a push still under
  // way.
  if (phase == TouchPhase::Stationary) Lift(thing, touchPos);
}

// The world point supplies x and y. Its z is replaced by the thing's own depth, so lifting does
// not shift the thing forwards or backwards.
void CarriedThing::Lift(const Transform& thing, glm::vec3 touchPos) {
  targetPos = WorldPoint(touchPos + touchOffset);
  SetDepth(thing.position().z);
}

void CarriedThing::HangFromCamera(Transform& thing) {
  const auto camera = CameraController::Instance ? CameraController::Instance->GetActiveCam() : Ref<VirtualCamera>();
  if (camera && thing.parent() != camera->transform) thing.setParent(camera->transform);
}

void CarriedThing::Approach(Transform& thing) const {
  constexpr float kQuickness = 20;
  const auto finger = WorldPoint(screenSpacePos + touchOffset);
  const float depth = InReach(dragTargetZ);
  const glm::vec3 aim(finger.x, std::max(finger.y, HouseFloor::GetFloorYFromZStatic(depth)), depth);
  const auto place = thing.position();
  // Covers a share of the remaining way: a frame of 0.02 s gives 20 * 0.02 = 0.4 of it. From 0.05
  // s on the share is capped at 1, or the thing would overshoot.
  thing.setPosition(place + (aim - place) * std::min(kQuickness * Time::delta(), 1.0f));
}

void CarriedThing::StayInside(Transform& thing, const Bounds& seen, float wall) {
  if (!HouseAreas::Instance || !HouseAreas::Instance->activeAreaConfinerController) return;
  const auto area = HouseAreas::Instance->activeAreaConfinerController->Bounds();
  auto place = thing.position();
  // In an area from -5 to 5 with a wall of 1, an x of 7 becomes 4. If the area is narrower than
  // both margins, the left one wins because it is applied last.
  place.x = std::max(std::min(place.x, area.upper.x - wall), area.lower.x + wall);
  if (seen.upper.y > area.upper.y)
    place.y -= seen.upper.y - area.upper.y;
  else if (seen.lower.y < area.lower.y)
    place.y += area.lower.y - seen.lower.y;
  thing.setPosition(place);
}

// Most furniture has only a flat collider, and doors only one with a depth.
std::optional<float> CarriedThing::DepthOver(glm::vec2 point, const Transform& thing, unsigned hiding) {
  std::optional<float> depth;
  const auto include = [&](const SceneObject& other) {
    const float z = other.transform->position().z;
    if (&other != thing.object && (!depth || z < *depth)) depth = z;
  };
  const glm::vec3 start(point, Camera::main()->transform->position().z);
  if (const auto solid = Physics3D::ray(start, {0, 0, 1}, kUnlimited, hiding)) include(*solid->object);
  for (auto& flat : Physics2D::point(point, hiding)) include(*flat.object);
  return depth;
}

// Searches forwards from the present depth, in at most ten tries. A thing at depth 5 behind a
// cover at depth 3 is tried next at depth 2; without a cover but off the mesh it moves 1 nearer.
// The front limit ends the search, and the height stays as it was.
glm::vec3 CarriedThing::InSight(const Transform& thing, const Bounds& seen, unsigned hiding) {
  constexpr int kTries = 10;
  constexpr float kOnMesh = 0.2f;
  auto place = thing.position();
  for (int i = 0; i < kTries; ++i) {
    const glm::vec3 below(place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z);
    std::optional<float> cover;
    for (const float share : {0.25f, 0.5f}) {  // of the thing's height: low furniture hides only its lower half
      const auto depth = DepthOver({below.x, below.y + seen.size().y * share}, thing, hiding);
      if (depth && (!cover || *depth < *cover)) cover = depth;
    }
    const bool isHidden = cover && *cover < place.z;
    const auto spot = NavMesh::sample(below, kOnMesh);
    if (spot && !isHidden) return {spot->point.x, place.y, spot->point.z};
    place.z = (isHidden ? *cover : place.z) - 1;
    if (place.z < HouseFloor::LIMIT_DRAG_FRONT_Z) return {place.x, place.y, HouseFloor::LIMIT_DRAG_FRONT_Z};
  }
  return place;
}

}  // namespace nibbets
