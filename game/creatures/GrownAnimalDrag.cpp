#include <algorithm>

#include "engine/navigation/NavMesh.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "game/backbone/camera/DraggableCameraSubscriptionHandler.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseController.h"
#include "game/house/places/HouseFloor.h"
#include "game/progression/TutorialAIS.h"
#include "game/progression/hints/SlotHint.h"

// How the player carries a creature through the house, and what happens where it is let go.
namespace nibbets {
namespace {

constexpr const char* kHeldRight = "jump/bodyRightPickUp01";
constexpr const char* kHeldLeft = "jump/bodyLeftPickUp01";
constexpr int kMostEnergyForBed = 90;
constexpr float kReachBelow = 20;  // units below a dropped creature in which a thing still takes it in

unsigned Things() { return ~Layers::mask({"Animal", "Ignore Raycast"}); }
unsigned Furniture() { return Things() & ~Layers::mask({"Background", "BackgroundRaycastable"}); }

// Skips things that take no dropped creatures, so that a picture on the wall does not keep a creature from the bed below.
Ref<SceneObject> FirstThatTakesDropped(const Physics2D::Hits& hits) {
  const auto takesDropped = [](const Ref<ObjectOfInterest>& use) { return use->canDropIn; };
  for (auto& hit : hits)
    if (std::ranges::any_of(hit.object->getAll<ObjectOfInterest>(), takesDropped)) return hit.object;
  return {};
}

}  // namespace

using Body = GrownAnimal::ANIMAL_BODY_STATE;
using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

// ---- Picking up

void GrownAnimal::OnDragStart(glm::vec3 touchPos) {
  const Ref<GrownAnimal> self(this);
  if (auto* followers = DraggableCameraSubscriptionHandler::Instance.get())
    followers->SubscribeToCameraUpdate(Ref<IDraggable>(this), [self] {
      if (self) self->OnCameraUpdate();
    });
  isHeld = true;
  inHand.screenSpacePos = touchPos;
  if (bodyState() == Body::Dragging) return;
  if (cachedBehaviourState == Behaviour::None) cachedBehaviourState = behaviourState;
  behaviourState = Behaviour::Manual;
  // The interruption may call back later, when the player has already let go of the creature.
  GetInterrupted(true, [self] {
    if (self && self->isHeld && self->cachedBehaviourState != Behaviour::None) self->PickUp();
  });
}

void GrownAnimal::PickUp() {
  constexpr float kLongestReach = 0.7f;  // units, so that in a tall window the creature does not hang far below the finger
  ChangeBodyState(Body::Dragging);
  if (skeletonAnimation->state()) spineAnimationsController->SetAnimation("emotions/faceEmpty01", TrackFace, false);

  const auto place = transform->position();
  glm::vec3 offset = Camera::main()->worldToScreen(place) - inHand.screenSpacePos;
  offset.z = 0;
  const float reach = glm::distance(CarriedThing::WorldPoint(inHand.screenSpacePos + offset), CarriedThing::WorldPoint(inHand.screenSpacePos));
  if (reach > kLongestReach) offset *= kLongestReach / reach;
  transform->setPosition(place + glm::vec3(0, 0, -0.11f));
  inHand.Begin(*transform, inHand.screenSpacePos, offset);
  inHand.targetPos = place + glm::vec3(0, 0, -0.05f);
  lastAnimalPos = transform->position();
  placeInView = PlaceInView();
  handSpeed = glm::vec3(0);

  if (animalMotor) animalMotor->Hang();
  transform->setRotation({1, 0, 0, 0});
  skeletonAnimation->skeleton()->setBonesToSetUpPose();
  spineAnimationsController->SetAnimation(kHeldRight, TrackBody, true);
  const bool showsHints = cachedBehaviourState != Behaviour::Tutorial || TutorialAIS::itemDragInEnabled;
  if (showsHints && HouseCreatures::Instance) HouseCreatures::Instance->TrackAnimalDrag(Ref<GrownAnimal>(this));
  SoundManager::PlayRandom(Ref<Transform>(transform), pickUpSounds);
  if (IsBubbleShowing()) HideBubble(false);
}

// ---- Following the finger

glm::vec3 GrownAnimal::PlaceInView() const { return transform->position() - Camera::main()->transform->position(); }

void GrownAnimal::OnCameraUpdate() {
  if (bodyState() != Body::Dragging) return;
  constexpr float kWall = 2.25f;
  CarriedThing::HangFromCamera(*transform);
  if (animalMotor && animalMotor->state != AnimalMotor::MOTOR_STATE::Idle) return;
  inHand.Approach(*transform);
  CarriedThing::StayInside(*transform, skeletonAnimation->bounds(), kWall);
  const auto before = std::exchange(placeInView, PlaceInView());
  const float seconds = Time::delta();
  handSpeed = seconds > 0 ? (placeInView - before) / seconds : glm::vec3(0);
}

void GrownAnimal::OnDragContinue(glm::vec3 touchPos, TouchPhase phase) {
  inHand.screenSpacePos = touchPos;
  if (bodyState() != Body::Dragging) return;
  inHand.ChooseTarget(*transform, touchPos, phase, CarriedThing::kUnlimited, CarriedThing::BelowFloor::Stays);
  TurnToMovement();
  lastAnimalPos = transform->position();
}

void GrownAnimal::TurnToMovement() {
  constexpr float kTurns = 0.1f;
  const float way = transform->position().x - lastAnimalPos.x;
  if (std::abs(way) <= kTurns) return;
  const auto state = skeletonAnimation->state();
  const auto* wanted = way > 0 ? kHeldRight : kHeldLeft;
  const auto current = state->current(TrackBody);
  if (current && current->animation->name == wanted) return;
  state->setEmpty(TrackBody, 0);
  state->set(TrackBody, wanted, true);
}

// ---- Letting go

void GrownAnimal::ForgetDrag() {
  isHeld = false;
  if (auto* followers = DraggableCameraSubscriptionHandler::Instance.get()) followers->UnsubscribeToCameraUpdate(Ref<IDraggable>(this));
  if (HouseCreatures::Instance) std::erase(HouseCreatures::Instance->draggedAnimals, Ref<GrownAnimal>(this));
  cachedBehaviourState = Behaviour::None;
}

// Restores the behaviour state from before the drag. Returns false if there is nothing to drop: the creature was never
// picked up, or it already flies into a place.
bool GrownAnimal::LetGo() {
  const auto before = cachedBehaviourState;
  ForgetDrag();
  if (before != Behaviour::None) behaviourState = before;
  const bool isFlying = animalMotor && animalMotor->state == AnimalMotor::MOTOR_STATE::Fly;
  return bodyState() == Body::Dragging && !isFlying;
}

void GrownAnimal::OnDragEnd(glm::vec3 touchPos) {
  inHand.screenSpacePos = touchPos;
  if (LetGo() && !DropOntoHint()) Drop();
}

void GrownAnimal::OnDragCanceled(glm::vec3) {
  if (LetGo()) FallToFloor();
}

bool GrownAnimal::MayEnterThings() const { return behaviourState != Behaviour::Tutorial || TutorialAIS::itemDragInEnabled; }
bool GrownAnimal::MayEnterDoors() const { return behaviourState != Behaviour::Tutorial || TutorialAIS::doorDragInEnabled; }

// The hint that the player aims at, with the finger or with the creature's feet, may lie beside its own thing and before another.
bool GrownAnimal::DropOntoHint() {
  constexpr float kReach = 1;
  if (!HouseController::Instance) return false;
  const glm::vec2 feet(transform->position()), finger(CarriedThing::WorldPoint(inHand.screenSpacePos));
  std::multimap<float, Ref<SlotHint>> near;
  for (auto& hint : HouseController::Instance->slotHints) {
    if (!hint || !hint->active) continue;
    const float distance = std::min(glm::distance(glm::vec2(hint->transform->position()), feet), hint->DistanceTo(finger));
    if (distance <= kReach) near.emplace(distance, hint);
  }
  return std::ranges::any_of(near, [this](auto& entry) { return entry.second->KeepPromise(*this); });
}

void GrownAnimal::Drop() {
  const auto behind = MayEnterThings() ? ThingBehind() : Ref<SceneObject>();
  if (behind && DropOnto(BestOf(*behind))) return;
  if (MayEnterDoors() && DropOnto(ThingBelow())) return;
  FallToFloor();
}

Ref<SceneObject> GrownAnimal::ThingBehind() const {
  const auto bounds = skeletonAnimation->bounds();
  const glm::vec2 belly(bounds.center().x, bounds.center().y - bounds.size().y / 4);
  return FirstThatTakesDropped(Physics2D::point(belly, Things()));
}

bool GrownAnimal::GoesWhenDroppedOnto(ObjectOfInterest& use) {
  if (use.objectType == OOI_TYPE::SLEEP && GetNeedValue(ENERGY) > kMostEnergyForBed) return false;
  return use.canDropIn && use.CheckAvailability(Ref<GrownAnimal>(this), false);
}

Ref<ObjectOfInterest> GrownAnimal::BestOf(const SceneObject& thing) {
  const Ref<GrownAnimal> self(this);
  Ref<ObjectOfInterest> best;
  for (auto& choice : thing.getAll<ObjectOfInterest>()) {
    if (!GoesWhenDroppedOnto(*choice)) continue;
    if (!best || choice->CalculateUtility(self) > best->CalculateUtility(self)) best = choice;
  }
  return best;
}

// Finds the thing that the player sees below a creature held in the air; the depth of both does not matter. Returns none
// for a creature that touches the floor.
Ref<ObjectOfInterest> GrownAnimal::ThingBelow() {
  constexpr float kInTheAir = 0.3f;
  const auto feet = transform->position();
  if (feet.y - HouseFloor::GetFloorYFromZStatic(feet.z) < kInTheAir) return {};
  const auto thing = FirstThatTakesDropped(Physics2D::rayAll(feet, {0, -1}, kReachBelow, Things()));
  return thing ? BestOf(*thing) : Ref<ObjectOfInterest>();
}

bool GrownAnimal::DropOnto(const Ref<ObjectOfInterest>& choice) {
  if (!choice) return false;
  if (animalMotor && animalMotor->collider) animalMotor->collider->setTrigger(true);
  animalAI->SelectAction(choice);
  // A creature that the thing has refused after all would stay hanging in the air.
  if (bodyState() == Body::Dragging && !interactingItem) FallToFloor();
  return true;
}

void GrownAnimal::FallToFloor() {
  ChangeBodyState(Body::Falling);
  const auto finish = [this] {
    animalAI->SetCurrentAction({});
    PlaySound("N2-pet-drop");
    IdleInPlace(false, 5, {}, true);
  };
  if (!animalMotor) return finish();
  const auto speed = std::exchange(handSpeed, glm::vec3(0));
  if (animalMotor->rb) animalMotor->rb->velocity = speed;
  transform->setPosition(CarriedThing::InSight(*transform, skeletonAnimation->bounds(), Furniture()));
  animalMotor->StartFall(!inHand.lastDragWasHeight, finish);
}

}  // namespace nibbets
