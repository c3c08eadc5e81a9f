/*
 * Brings food into the house, new or from a saved game, and takes it through a meal. A creature
 * that chooses food itself goes through `CheckAvailability`, `GetEaten`, a walk, `Eat` and
 * `ConfirmEaten`, which destroys the object. When the player lets go of food, `OnDragEnd` offers
 * it around; a grown animal that takes it begins its meal without the walk, while a baby gets the
 * food at once and skips the slot. `foodSlot` holds the eater and its callback, and flags such as
 * `activated`, `isInMouth` and `draggedToEat` tell the steps how far things have come.
 */
#include "game/furniture/food/Food.h"

#include <algorithm>

#include "engine/physics/Physics3D.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Baby.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/Kid.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/bodies/ShadowController.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/things/FoodItemManagerData.h"

// How food is made, offered and eaten. How the player carries it is in `FoodInHand.cpp`.
namespace nibbets {

void Food::describe(Type<Food>& type) {
  type.base<ItemBase>().field("foodSlot", &Food::foodSlot).field("pickUpSFX", &Food::pickUpSFX).field("dropSFX", &Food::dropSFX);
  type.field("childFoodGivenReactSFX", &Food::childFoodGivenReactSFX).field("shadowTemplate", &Food::shadowTemplate);
  type.method("GetEaten", &Food::GetEaten);
}

void Food::onCreated() {
  ItemBase::onCreated();
  // Inactive children are searched too, so a picture that is switched off at this moment is still
  // found.
  spriteRenderer = object->getInChildren<SpriteRenderer>(Inactive::Include);
  rb = object->get<Body3D>();
  collider = object->get<Collider3D>();
}

void Food::Init(glm::vec3 position, const std::string& foodKey) {
  // Has to come before `SpawnShadow`, which reads the key from `data`. `activated` is not set
  // here, so `CheckAvailability` still refuses new food, and the `canEat` flags are left to the
  // caller, as in `BottleClick`.
  data = std::make_shared<CollectibleData>(CollectibleData{CollectibleType::Food, position, foodKey, 1, false, "", false, false});
  foodSlot.foodKey = foodKey;
  HouseCollectables::Instance->foodItems.push_back(this);
  HouseManager::Instance->AddCollectable(this);
  SpawnShadow();
}

void Food::Init(CollectibleRecord record) {
  data = std::move(record);
  const auto known = FoodItemManager::Instance->data->GetValue(data->key);
  const auto place = data->position;
  // The saved height is dropped and worked out again from the depth, so food that was saved in
  // mid-air lies on the floor after a restart.
  transform->setPosition({place.x, HouseFloor::GetFloorYFromZStatic(place.z), place.z});
  if (spriteRenderer) spriteRenderer->sprite = known.sprite;
  foodSlot.foodKey = data->key;
  foodSlot.canEatKid = known.edibleByKid;
  foodSlot.canEatAdult = known.edibleByAdult;
  activated = true;
  SpawnShadow();
}

void Food::SpawnShadow() {
  if (data->key != MILK_FOOD_KEY || !shadowTemplate) return;
  spawnedShadow = instantiate(shadowTemplate);
  if (const auto shadow = spawnedShadow->get<ShadowController>()) shadow->Init(transform, object->name);
}

// ---- Creatures come for the food

bool Food::CheckAvailability(Ref<GrownAnimal> animal, const std::string&, bool checkIntent) {
  if (!animal || !activated || foodSlot.activeAnimal || dragging || falling) return false;
  if (animal->IsAdult()) return foodSlot.canEatAdult;
  // A reservation holds back kids alone, and only if `checkIntent` is set. If kid A has declared
  // its intent, kid B gets false with `checkIntent` and true without it, while A gets true both
  // times.
  const bool isReserved = foodSlot.intendedAnimal && foodSlot.intendedAnimal != animal;
  return animal->IsKid() && foodSlot.canEatKid && !(checkIntent && isReserved);
}

void Food::DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) {
  if (CheckAvailability(animal, target, true)) foodSlot.intendedAnimal = animal;
}

void Food::RemoveIntent(Ref<GrownAnimal> animal) {
  // A creature can withdraw just its own intent, so a late call does not cancel the reservation of
  // another.
  if (foodSlot.intendedAnimal == animal) foodSlot.intendedAnimal = {};
}

void Food::GetEaten(Ref<GrownAnimal> animal, Slot::Completed onComplete) {
  animal->TakePlace(foodSlot, std::move(onComplete));
  activated = false;
  beingEaten = true;
  animal->interactingItem = this;
  animal->animalAI->SetCurrentAction(object->get<ObjectOfInterest>());
  // Food from the player's hand is already at the creature, so there is no walk.
  if (draggedToEat) return Eat();

  const Ref<Food> self(this);
  animal->WalkTo(
      transform->position() + glm::vec3(0, 0, 0.5f),
      [self, animal](bool arrived) {
        // The food may be gone or its slot may have changed hands during the walk; then the result
        // of this walk no longer matters.
        if (!self || self->foodSlot.activeAnimal != animal) return;
        if (arrived) return self->Eat();
        // Copied because `SetFree` empties the slot. The food is freed before the call, so the
        // callback finds it ready to be chosen again.
        const auto completed = self->foodSlot.onComplete;
        self->SetFree();
        if (completed) completed(animal, false);
      },
      true, true, -1);
}

// Lets any creature choose this food again.
void Food::SetFree() {
  draggedToEat = beingEaten = false;
  activated = true;
  foodSlot.activeAnimal = {};
  foodSlot.onComplete = {};
}

// Takes the food out of the saved game when the meal begins: if the game ends now, the food counts as eaten.
void Food::Eat() {
  // From here on, `Interrupt` finishes the meal instead of leaving the food where it is.
  isInMouth = true;
  HouseManager::Instance->RemoveCollectable(this, true);
  HouseManager::Instance->SaveCollectableItems();
  if (spawnedShadow) destroy(spawnedShadow);
  // Hidden but not destroyed, since `ConfirmEaten` still needs the slot and its callback when the
  // meal ends.
  if (spriteRenderer) spriteRenderer->setEnabled(false);
  if (collider) collider->setEnabled(false);
  if (foodSlot.activeAnimal.as<Kid>()) foodSlot.activeAnimal->ActivateAttachment(InPaws());  // `Adult::EatFood` shows the food itself
  foodSlot.activeAnimal->EatFood(foodSlot.foodKey, [self = Ref<Food>(this)] {
    if (self) self->ConfirmEaten();
  });
}

void Food::ConfirmEaten() {
  const auto animal = foodSlot.activeAnimal;
  // Taken out of the slot before it is called, so a second pass through here, say by `Interrupt`,
  // cannot report the same meal twice.
  const auto completed = std::exchange(foodSlot.onComplete, {});
  if (animal) animal->DeactivateAttachment(InPaws());
  if (animal && completed) completed(animal, true);  // before `destroy`, because the callback asks this food how filling it was
  destroy(Ref<SceneObject>(object));
}

// Food that is already in the creature's mouth counts as eaten.
void Food::Interrupt(Ref<GrownAnimal>, bool, Callback callback) {
  if (callback) callback();
  if (isInMouth) ConfirmEaten();
}

void Food::InterruptAll(bool, const std::string&, Callback callback) {
  if (const auto animal = foodSlot.activeAnimal) animal->GetInterrupted(false, {});
  if (callback) callback();
}

// ---- The player feeds a creature

bool Food::Tempts(GrownAnimal& animal) const {
  constexpr int kFull = 90;
  using Body = GrownAnimal::ANIMAL_BODY_STATE;
  // A need value of 90 still lets the creature eat, 91 does not.
  if (animal.GetNeedValue(HUNGER) > kFull || (animal.bodyState() != Body::Idle && animal.bodyState() != Body::Moving)) return false;
  if (animal.IsAdult()) return foodSlot.canEatAdult;
  const auto* kid = dynamic_cast<Kid*>(&animal);
  return kid && foodSlot.canEatKid && !kid->readyToGrowUp();
}

bool Food::Tempts(const Baby& baby) const {
  const bool isAwake = baby.state == BabyAnimal::State::Idle || baby.state == BabyAnimal::State::AskingForFood;
  return isAwake && foodSlot.canEatKid && !baby.readyToGrowUp();
}

// Offers the food to the creature behind the food, else to the one under the finger, because food hangs above the finger, and
// else to the one that the food touches. Food that hangs behind a quick finger is first offered where the finger has taken it.
void Food::OnDragEnd(glm::vec3 touchPos) {
  StopFollowing();
  dragEndSanityTimer = 0;
  // Set before the food is offered, because the callback in `GiveTo` tests it and may run during
  // the offer.
  dragEndedRecently = true;
  const auto seen = transform->position();
  const glm::vec2 taken(CarriedThing::WorldPoint(touchPos + inHand.touchOffset));
  for (const auto place : {glm::vec3(taken, seen.z), seen}) {
    // The picture moves along with the food, and the offers below use its bounds. The second round
    // puts the food back where the player saw it, so `Fall` starts from there.
    transform->setPosition(place);
    const auto middle = spriteRenderer ? spriteRenderer->bounds().center() : place;
    if (OfferAt(middle) || OfferAt(CarriedThing::WorldPoint(touchPos)) || OfferToTouched()) return;
  }
  draggedToEat = false;
  Fall();
}

bool Food::OfferAt(glm::vec2 place) {
  // The ray starts at z = -20 and is 50 long, so it reaches z = 30.
  constexpr float kBeforeAll = -20, kDepth = 50;
  constexpr int kMost = 5;
  for (auto& hit : Physics3D::rayAll({place, kBeforeAll}, {0, 0, 1}, kDepth, Layers::mask({"Animal"}), Triggers::Include, kMost)) {
    if (OfferTo(*hit.object)) return true;
  }
  return false;
}

// Offers the food to creatures that it touches with its picture, the nearest first. Their colliders do not cover their arms, ears
// and feet, nor their speech bubbles.
bool Food::OfferToTouched() {
  if (!spriteRenderer || !HouseCreatures::Instance) return false;
  const auto food = spriteRenderer->bounds();
  // Sorted by distance. A creature can be in it twice, by its body and by its bubble; the second
  // entry matters only if the first offer was refused.
  std::multimap<float, Ref<SceneObject>> touched;
  const auto touch = [&](const Renderer& picture, const Ref<SceneObject>& creature) {
    const auto seen = picture.bounds();
    // The rectangles must overlap in both x and y, and a shared edge is not enough: food from x =
    // 2 to 3 and a creature from 3 to 5 do not touch, because 3 < 3 is false.
    const bool isTouched = glm::all(glm::lessThan(glm::vec2(food.lower), glm::vec2(seen.upper))) &&
                           glm::all(glm::lessThan(glm::vec2(seen.lower), glm::vec2(food.upper)));
    if (isTouched) touched.emplace(glm::distance(glm::vec2(food.center()), glm::vec2(seen.center())), creature);
  };
  for (auto& [key, creature] : HouseCreatures::Instance->animalList) {
    const auto animal = creature ? creature->get<Animal>() : Ref<Animal>();
    if (!animal || !animal->skeletonAnimation) continue;
    touch(*animal->skeletonAnimation, creature);
    const auto bubble = animal->dialogController ? animal->dialogController->GetBubble() : Ref<DialogBubble>();
    if (bubble && bubble->isShowing && bubble->bubbleImage) touch(*bubble->bubbleImage, creature);
  }
  // Stops at the first creature that takes the food.
  return std::ranges::any_of(touched, [this](auto& entry) { return OfferTo(*entry.second); });
}

bool Food::OfferTo(const SceneObject& creature) {
  if (const auto animal = creature.get<GrownAnimal>(); animal && Tempts(*animal)) {
    GiveTo(animal);
    return true;
  }
  if (const auto baby = creature.get<Baby>(); baby && Tempts(*baby)) {
    GiveTo(*baby);
    return true;
  }
  return false;
}

void Food::GiveTo(Baby& baby) {
  dragging = false;
  SoundManager::PlayRandom(transform->position(), childFoodGivenReactSFX);
  // The baby has to take what it needs from the food during this call, as the object is destroyed
  // below.
  baby.StartEating(this);
  HouseManager::Instance->SaveCollectableItems();
  destroy(Ref<SceneObject>(object));
}

void Food::GiveTo(Ref<GrownAnimal> animal) {
  // `CheckAvailability` refuses food that is being dragged, so this is cleared before the creature
  // turns to its meal.
  dragging = false;
  if (rb) rb->velocity = {};
  animal->GetInterrupted(true, [self = Ref<Food>(this), animal] {
    if (!self || !animal || !self->dragEndedRecently) return;  // the interruption took too long, and the food falls already
    const auto meal = self->object->get<ObjectOfInterest>();
    animal->animalAI->SetCurrentAction(meal);
    // Has to be set before the action is invoked, since `GetEaten` reads it to decide whether the
    // creature walks.
    self->draggedToEat = true;
    if (animal.as<Kid>()) SoundManager::PlayRandom(self->transform->position(), self->childFoodGivenReactSFX);
    meal->InvokeAction(animal, [animal](bool success) {
      if (animal) animal->animalAI->FinishActionSequence(success);
    });
  });
}

}  // namespace nibbets
