#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Screen.h"
#include "engine/physics/Body3D.h"
#include "engine/physics/Collider3D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/IDraggable.h"
#include "game/creatures/bodies/AttachmentData.h"
#include "game/furniture/food/FoodSlot.h"
#include "game/house/CarriedThing.h"
#include "game/house/places/ItemBase.h"
#include "game/house/purse/ICollectable.h"

namespace nibbets {

class Baby;

// Something to eat. The player carries it to a creature, or lets it fall to the floor, where it stays, also over
// restarts, until somebody comes and eats it.
class Food : public ItemBase, public IDraggable, public ICollectable {
 public:
  static constexpr const char* MILK_FOOD_KEY = "MilkBottle";
  static constexpr float DRAG_END_SANITY_LIMIT = 0.1f;  // seconds within which a creature has to take food that it was given

  FoodSlot foodSlot;
  Ref<SpriteRenderer> spriteRenderer;
  SoundItem pickUpSFX, dropSFX;
  std::vector<SoundItem> childFoodGivenReactSFX;
  Ref<SceneObject> shadowTemplate;  // for bottles of milk

  void Init(glm::vec3 position, const std::string& foodKey);  // for new food
  void Init(CollectibleRecord record);                        // for food from a saved game
  CollectibleRecord GetData() override { return data; }
  AttachmentData InPaws() const { return {"food", "food", foodSlot.foodKey}; }  // how the food looks in the paws of its eater

  // The creature walks to the food and eats it, unless the player picks the food up first.
  void GetEaten(Ref<GrownAnimal> animal, Slot::Completed onComplete);
  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  void DeclareIntent(Ref<GrownAnimal> animal, const std::string& target) override;
  void RemoveIntent(Ref<GrownAnimal> animal) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;
  bool CanInterrupt(Ref<GrownAnimal>, bool isDrag) override { return isDrag; }

  bool IsInterruptible(bool isDrag) override { return isDrag && !dragging; }
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3 touchPos, TouchPhase phase) override;
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override;
  void OnCameraUpdate();
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onCreated() override;
  void onPhysicsStep() override;
  void onDestroyed() override;
  static void describe(Type<Food>& type);

 private:
  void SpawnShadow();

  void StopFollowing();

  bool Tempts(GrownAnimal& animal) const;
  bool Tempts(const Baby& baby) const;
  // Each returns false if no such creature wants the food.
  bool OfferAt(glm::vec2 place);
  bool OfferToTouched();
  bool OfferTo(const SceneObject& creature);
  void GiveTo(Ref<GrownAnimal> animal);
  void GiveTo(Baby& baby);
  void Eat();
  void ConfirmEaten();
  void SetFree();

  void Fall();
  Routine FallOnFloor();
  bool Sink();
  void Rest();

  const float TOUCH_OFFSET_Y = 0.05f * static_cast<float>(Screen::height());  // food hangs this many pixels above the finger
  Ref<Body3D> rb;
  Ref<Collider3D> collider;
  RoutineHandle fall;
  bool dragEndedRecently = false;
  float dragEndSanityTimer = 0;
  CarriedThing inHand;
  bool dragging = false;
  bool falling = false;
  bool beingEaten = false;  // a creature is on its way to the food, or eats it
  bool isInMouth = false;   // the meal has begun
  bool draggedToEat = false;
  bool hasBeenDragged = false;
  bool activated = false;  // creatures may choose it
  CollectibleRecord data;
  Ref<SceneObject> spawnedShadow;
};

}  // namespace nibbets
