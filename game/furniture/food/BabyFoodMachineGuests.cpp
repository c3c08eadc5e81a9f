#include "engine/draw/Camera.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creatures/Kid.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/furniture/food/Food.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/HouseManager.h"
#include "game/house/HouseTouchController.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/things/FoodItemManagerData.h"
#include "game/progression/TutorialManager.h"
#include "game/story/StoryTimeManager.h"

// What becomes of the milk: the player pulls bottles out of the machine, and kids come and ask for them.
namespace nibbets {
namespace {

constexpr const char* kAsk = "ActivateAskForFood";

// `BottleClick` is also called when a touch is cancelled. Such a finger has not moved, and cannot carry a bottle.
bool IsPulling(const Ref<TouchInput>& finger) {
  return finger && finger->type == TouchInput::TOUCH_TYPE::CLICK && finger->clickDistanceMoved > HouseTouchController::MAX_CLICK_DISTANCE;
}

}  // namespace

// ---- The player

void BabyFoodMachine::BottleClick(glm::vec3 touchPos) {
  if (activeFoodItems <= 0) return;
  const auto finger = TouchControls::Instance->GetClosestTouch(touchPos);
  const auto choice = FoodItemManager::Instance->data->EatenBy(&FoodItemData::edibleByKid);
  const auto made = IsPulling(finger) && !choice.empty() ? instantiate(bottleTemplate) : Ref<SceneObject>();
  const auto food = made ? made->get<Food>() : Ref<Food>();
  if (!food) return;

  const auto place = Camera::main()->screenToWorld(touchPos);
  food->transform->setPosition({place.x, place.y, transform->position().z - 0.1f});
  const auto& row = *Random::choice(choice);
  if (food->spriteRenderer) food->spriteRenderer->sprite = row.Value.sprite;
  food->foodSlot.canEatKid = true;
  food->Init(food->transform->position(), row.Key);
  TakeBottle();
  // Saved together with the machine's bottles, so that a game that ends now neither loses nor doubles this one.
  HouseManager::Instance->SaveCollectableItems();
  TouchControls::Instance->AssignDragObjectToTouch(*finger, food->transform);
  if (activeFoodItems == 0) TutorialManager::Tell(&TutorialManager::HideFeedBabyHint);
}

// While they learn to feed the first baby, players never run out of milk.
void BabyFoodMachine::RefillForBeginners() {
  const bool isStuck = TutorialManager::Instance->tutorialStage <= TutorialManager::FeedFirstBaby && activeFoodItems == 0 &&
                       HouseCollectables::Instance->foodItems.empty() && AnimalManager::Instance->AnimalCountOfStage(AnimalManager::Adult) == 0;
  if (!isStuck) return;
  if (bottleTutorialRecheckTimer == 0)
    bottleTutorialRecheckTimer = BOTTLE_TUTORIAL_RECHECK_TIME;
  else if (bottleTutorialRecheckTimer > 0)
    bottleTutorialRecheckTimer -= Time::delta();
  if (bottleTutorialRecheckTimer >= 0) return;
  bottleTutorialRecheckTimer = 0;
  while (SpawnBottle()) {
  }
}

// ---- Kids

// Kids who come to ask during a story would stand in front of its actors.
bool BabyFoodMachine::CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) {
  if (target != kAsk) return QPMMachine::CheckAvailability(animal, target, checkIntent);
  return animal.as<Kid>() && !StoryTimeManager::IsPlaying();
}

void BabyFoodMachine::ActivateAskForFood(Ref<GrownAnimal> kid, nibbets::Slot::Completed onComplete) {
  constexpr float kAside = 3, kBehind = 2.5f;
  const int number = ++lastAsking;
  kid->interactingItem = this;
  std::erase_if(foodAskingAnimalList, [](auto& asking) { return !asking.kid; });  // kids that have grown up meanwhile
  foodAskingAnimalList.push_back({number, kid, std::move(onComplete)});
  const auto around = transform->position() + foodAskingOffset;
  const float depth = around.z + Random::range(-kBehind, kBehind);
  const glm::vec3 spot(around.x + Random::range(-kAside, kAside), HouseFloor::GetFloorYFromZStatic(depth), depth);
  kid->WalkTo(
      spot,
      [self = Ref<BabyFoodMachine>(this), number](bool arrived) {
        if (!self) return;
        if (arrived)
          self->Ask(number);
        else
          self->StopAsking(number, false);
      },
      true, true, -1);
}

void BabyFoodMachine::Ask(int number) {
  constexpr float kPatience = 5;
  const auto asking = std::ranges::find(foodAskingAnimalList, number, &Asking::number);
  if (asking == foodAskingAnimalList.end()) return;
  const auto kid = asking->kid;
  if (!StoryTimeManager::IsPlaying() && !kid->IsBubbleShowing()) {
    TutorialManager::Tell(&TutorialManager::ShowFeedBabyHint, Ref<Transform>(kid->transform), Ref<Transform>(transform));
    kid->ShowBubble(HouseCreatures::Instance->hungerEmoticonKid, kPatience);
  }
  kid->IdleInPlace(
      false, kPatience,
      [self = Ref<BabyFoodMachine>(this), number](bool success) {
        if (self) self->StopAsking(number, success);
      },
      false);
}

// Calls the kid's `onComplete`, and only once, because the kid is taken off the list first.
void BabyFoodMachine::StopAsking(int number, bool success) {
  const auto asking = std::ranges::find(foodAskingAnimalList, number, &Asking::number);
  if (asking == foodAskingAnimalList.end()) return;
  const auto ended = *asking;
  foodAskingAnimalList.erase(asking);
  if (ended.kid && ended.onComplete) ended.onComplete(ended.kid, success);
}

void BabyFoodMachine::InterruptAll(bool instant, const std::string& target, Callback callback) {
  if (target == kAsk) {
    const auto asking = foodAskingAnimalList;
    for (auto& one : asking)
      if (one.kid) one.kid->GetInterrupted(false, {});
  }
  QPMMachine::InterruptAll(instant, target, std::move(callback));
}

}  // namespace nibbets
