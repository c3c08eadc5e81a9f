#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

class Food;
class Fridge;

// A place on a shelf of the fridge, and the picture of what stands there. When a finger pulls at it, the
// place becomes empty and the finger carries the real food.
class FoodItemSlot : public Component, public IDraggable {
 public:
  bool spawnedItem = false;      // there is food in the place
  bool availableToPick = false;  // the door is open
  std::string foodKey;           // empty if the place is empty
  Ref<SceneObject> foodTemplate;
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Collider2D> collider;
  Ref<Fridge> fridge;  // on a parent object

  void ChangeSprite(std::shared_ptr<Sprite> newSprite);

  bool IsInterruptible(bool) override { return spawnedItem; }
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3, TouchPhase) override {}
  void OnDragEnd(glm::vec3) override { PutBack(); }
  void OnDragCanceled(glm::vec3) override { PutBack(); }
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onCreated() override;
  void onFrame() override { collider->setEnabled(spawnedItem && availableToPick); }
  static void describe(Type<FoodItemSlot>& type);

 private:
  void PutBack();
  Ref<Transform> parentTransform;
};

}  // namespace nibbets
