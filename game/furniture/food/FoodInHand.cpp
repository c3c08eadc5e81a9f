/*
 * While a finger holds the food, drag events choose a target in `inHand`, and camera updates and
 * physics steps bring the food towards it. After that, `Fall` starts a routine that takes the food
 * down one physics step at a time. The flags `dragging` and `falling` and the handle `fall` keep
 * the two stages apart, and each stage ends the other when it begins. `OnDragStart` subscribes to
 * camera updates, so a cancelled drag or the end of the object has to unsubscribe.
 */
#include <algorithm>

#include "engine/physics/Physics3D.h"
#include "game/backbone/camera/DraggableCameraSubscriptionHandler.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/bodies/DepthScaler.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"

// How the player carries food through the house, and how food falls to the floor.
namespace nibbets {
namespace {

constexpr float kWall = 1.5f;   // the least distance of food from the ends of the house
constexpr float kFastest = 10;  // units per second, while food falls

Bounds OpenHouse() { return HouseAreas::Instance->activeAreaConfinerController->Bounds(); }
// The mask is inverted, so rays meet every layer except these two.
unsigned AllThings() { return ~Layers::mask({"Background", "Ignore Raycast"}); }

}  // namespace

// ---- In the player's hand

void Food::OnDragStart(glm::vec3 touchPos) {
  constexpr float kGrows = 1.1f;
  if (const auto eater = foodSlot.activeAnimal) eater->GetInterrupted(false, {});
  fall.stop();
  // Takes gravity off a piece that was still falling, which would otherwise go on pulling at it in
  // the hand.
  Rest();
  transform->setPosition(transform->position() + glm::vec3(0, 0, -0.3f));
  // Keeps the distance between finger and food on the screen: with the food at (300, 200) and the
  // finger at (310, 190), the offset is (-10, 10), plus `TOUCH_OFFSET_Y` in height.
  inHand.Begin(*transform, touchPos, Camera::main()->worldToScreen(transform->position()) - touchPos + glm::vec3(0, TOUCH_OFFSET_Y, 0));
  if (collider) collider->setEnabled(false);
  dragging = true;
  if (const auto scaler = object->get<DepthScaler>()) {
    scaler->setEnabled(true);
    // Only the first drag enlarges the food, so this test has to come before `hasBeenDragged` is
    // set.
    if (foodSlot.canEatAdult && !hasBeenDragged) scaler->scaleParam *= kGrows;
  }
  hasBeenDragged = activated = true;
  if (auto* followers = DraggableCameraSubscriptionHandler::Instance.get())
    followers->SubscribeToCameraUpdate(Ref<IDraggable>(this), [self = Ref<Food>(this)] {
      if (self) self->OnCameraUpdate();
    });
  SoundManager::Play(transform->position(), &pickUpSFX);
}

void Food::StopFollowing() {
  if (auto* followers = DraggableCameraSubscriptionHandler::Instance.get()) followers->UnsubscribeToCameraUpdate(Ref<IDraggable>(this));
}

void Food::OnDragContinue(glm::vec3 touchPos, TouchPhase phase) {
  constexpr float kReach = 50;
  inHand.screenSpacePos = touchPos;
  inHand.ChooseTarget(*transform, touchPos, phase, kReach, CarriedThing::BelowFloor::Rises);

  // Carried food passes in front of the thing under the finger.
  constexpr float kBefore = 1.5f;
  const auto thing = Physics3D::ray(CarriedThing::WorldPoint(touchPos), {0, 0, 1}, Physics3D::kUnlimited, AllThings());
  // Smaller z is nearer to the viewer: a thing at depth 4 puts the food at 2.5. The food itself
  // does not count, or it would chase its own depth.
  if (thing && thing->object != object) inHand.SetDepth(thing->object->transform->position().z - kBefore);
  const auto cover = CarriedThing::DepthOver(spriteRenderer->bounds().center(), *transform, AllThings());
  if (cover && *cover < transform->position().z) inHand.SetDepth(*cover - kBefore);
}

void Food::OnCameraUpdate() {
  CarriedThing::HangFromCamera(*transform);
  inHand.Approach(*transform);
  CarriedThing::StayInside(*transform, spriteRenderer->bounds(), kWall);
}

void Food::onPhysicsStep() {
  constexpr float kPull = 800;
  // The speed is proportional to the distance left, so the food slows down as it nears its target.
  if (dragging && rb) rb->velocity = (inHand.targetPos - transform->position()) * (kPull * Time::kPhysicsStep);

  // The eater was destroyed. If the meal had begun, the food goes, too; otherwise another creature may have it.
  if (beingEaten && !foodSlot.activeAnimal) {
    if (isInMouth)
      destroy(Ref<SceneObject>(object));
    else
      SetFree();
  }

  dragEndSanityTimer += Time::kPhysicsStep;
  if (!dragEndedRecently || dragEndSanityTimer < DRAG_END_SANITY_LIMIT) return;
  // Cleared before the tests below, so that one release is checked once. Food that nothing holds,
  // eats or lets fall by then is dropped here.
  dragEndedRecently = false;
  if (fall.isRunning() || falling || beingEaten || dragging) return;
  SetFree();
  if (rb) rb->velocity = {};
  Fall();
}

void Food::OnDragCanceled(glm::vec3) {
  StopFollowing();
  Fall();
}

// ---- Falling

void Food::Fall() {
  const float depth = CarriedThing::InReach(inHand.dragTargetZ);
  // The data receives the landing place at once, at floor height, while the visible food keeps its
  // present height and still has to fall.
  data->position = {transform->position().x, HouseFloor::GetFloorYFromZStatic(depth), depth};
  transform->setPosition({transform->position().x, transform->position().y, depth});
  fall.stop();
  fall = start(FallOnFloor());
}

Routine Food::FallOnFloor() {
  // From here on `onPhysicsStep` no longer sets the velocity, which would work against the fall.
  dragging = false;
  try {
    // If this fails, the food falls from where it is.
    transform->setPosition(CarriedThing::InSight(*transform, spriteRenderer->bounds(), AllThings()));
  } catch (const std::exception& error) {
    Log::error(std::string("Caught exception when adjust food falling position: ") + error.what() + " \n\r " + describePlace("FallOnFloor"));
  }
  if (collider) {
    collider->setEnabled(true);
    collider->setTrigger(false);
  }
  if (rb) {
    rb->usesGravity = true;
    rb->setKinematic(false);
    // After a drag in height the food keeps its sideways and upward swing, but no speed in depth;
    // otherwise it starts from rest.
    rb->velocity = inHand.lastDragWasHeight ? glm::vec3(glm::vec2(rb->velocity), 0) : glm::vec3(0);
  }
  falling = true;
  do co_await physicsStep();
  while (Sink());
  Rest();
  SoundManager::Play(transform->position(), &dropSFX);
  HouseManager::Instance->SaveCollectableItems();
}

// One physics step of the fall; false once the food lies on the floor.
bool Food::Sink() {
  const auto area = OpenHouse();
  auto place = transform->position();
  const float highest = area.upper.y - spriteRenderer->bounds().size().y;
  // In a house from 0 to 20, x stays between 1.5 and 18.5.
  place.x = std::max(std::min(place.x, area.upper.x - kWall), area.lower.x + kWall);
  place.y = std::max(std::min(place.y, highest), area.lower.y);
  const float floor = std::max(HouseFloor::GetFloorYFromZStatic(place.z), area.lower.y);
  // Food without a body cannot fall and is put on the floor at once. Other food ends its fall in
  // the step that finds it below the floor, and is lifted back onto it.
  if (!rb || place.y < floor) {
    transform->setPosition({place.x, floor, place.z});
    return false;
  }
  // The clamp above assigns `highest` itself, so the exact comparison holds. Without its upward
  // speed the food begins to drop at once instead of sticking to the ceiling.
  if (place.y == highest) rb->velocity.y = 0;
  // A velocity of (3, -14) becomes (3, -10); depth is not limited.
  rb->velocity = {std::clamp(rb->velocity.x, -kFastest, kFastest), std::clamp(rb->velocity.y, -kFastest, kFastest), rb->velocity.z};
  transform->setPosition(place);
  return true;
}

// Food that lies on the floor does not move, and creatures and other food pass through it.
void Food::Rest() {
  falling = false;
  if (collider) collider->setTrigger(true);
  if (!rb) return;
  rb->usesGravity = false;
  rb->setKinematic(true);
  rb->velocity = {};
}

void Food::onDestroyed() { StopFollowing(); }

}  // namespace nibbets
