#include "game/creatures/Adult.h"

#include "engine/motion/TweenMaker.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Physics3D.h"
#include "game/creatures/DepthScaler.h"
#include "game/house/HouseController.h"
#include "game/minigames/DoorLoadMinigame.h"
#include "game/progression/TutorialAIS.h"

namespace nibbets {
namespace {
constexpr int kRested = 90;             // nobody goes to bed with more energy
constexpr float kReachBelow = 20;       // how deep below it things still catch it
constexpr float kTravelDuration = 1.5;  // seconds in which it disappears in a door
}  // namespace

using Behaviour = GrownAnimal::ANIMAL_BEHAVIOUR_STATE;

void Adult::Init(const std::string& key) {
  GrownAnimal::Init(key);
  SetNeedValue(ENERGY, 100);
  SetNeedValue(HUNGER, 100);
  CalculateChangeValue();
}

void Adult::WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) {
  target.y = HouseController::GetFloorYFromZStatic(target.z);
  const bool isAllowed = !HouseController::Instance || HouseController::Instance->CheckHouseAreaAccessibility(Ref<GrownAnimal>(this), target);
  if (isAllowed) return GrownAnimal::WalkTo(target, std::move(callback), animate, staticPosition, movementSpeed);
  if (callback) callback(false);
}

void Adult::EatFood(const std::string& foodKey, Callback callback) {
  ActivateAttachment({"food", "food", foodKey});
  GrownAnimal::EatFood(foodKey, std::move(callback));
}

void Adult::OnDragEnd(glm::vec3) {
  LeaveDrag();
  if (bodyState() != ANIMAL_BODY_STATE::Dragging) return;
  const bool isGuide = behaviourState == Behaviour::Tutorial;
  if ((!isGuide || TutorialAIS::itemDragInEnabled) && DropOntoThing()) return;
  if ((!isGuide || TutorialAIS::doorDragInEnabled) && DropIntoDoor()) return;
  FallToFloor();
}

// What is behind its lower half takes it, or else what stands below it.
bool Adult::DropOntoThing() {
  const auto bounds = skeletonAnimation->bounds();
  const glm::vec2 belly(bounds.center().x, bounds.center().y - bounds.size().y / 4);
  const auto hits = Physics2D::point(belly, ~Layers::mask({"Animal", "Ignore Raycast"}), 1);
  if (!hits.empty()) return Start(BestOf(*hits.front().object));

  const auto below = Physics3D::ray(transform->position(), {0, -1, 0}, kReachBelow, Layers::mask({"ObjectOfInterest"}));
  const auto thing = below ? below->object->getInParents<ObjectOfInterest>() : Ref<ObjectOfInterest>();
  return thing && thing->canDropIn && thing->CheckAvailability(Ref<GrownAnimal>(this), false) && Start(thing);
}

Ref<ObjectOfInterest> Adult::BestOf(const SceneObject& thing) {
  const Ref<GrownAnimal> self(this);
  Ref<ObjectOfInterest> best;
  for (auto& choice : thing.getAll<ObjectOfInterest>()) {
    if (!choice->canDropIn || !choice->CheckAvailability(self, false)) continue;
    if (choice->objectType == OOI_TYPE::SLEEP && GetNeedValue(ENERGY) > kRested) continue;
    if (!best || choice->CalculateUtility(self) > best->CalculateUtility(self)) best = choice;
  }
  return best;
}

bool Adult::Start(const Ref<ObjectOfInterest>& choice) {
  if (!choice) return false;
  if (const auto collider = object->get<Collider3D>()) collider->setTrigger(true);
  animalAI->SelectAction(choice);
  return true;
}

bool Adult::DropIntoDoor() {
  const auto ahead = Physics3D::ray(transform->position(), transform->forward(), Physics3D::kUnlimited, Layers::mask({"BackgroundRaycastable"}));
  const auto door = ahead ? ahead->object->get<DoorLoadMinigame>() : Ref<DoorLoadMinigame>();
  if (!door || !door->minigameUnlocked || !door->CanDragNibbetOnSlot()) return false;
  door->OnDragNibbetOnSlot(animalKey);
  if (const auto scaler = object->get<DepthScaler>()) scaler->setEnabled(false);
  tween(Ref<Component>(this)).scaleTo(0.0f, kTravelDuration);
  return true;
}

}  // namespace nibbets
