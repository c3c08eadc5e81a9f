#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

class Food;
class Fridge;

// A place on a shelf of the fridge, and the picture of what stands there. A finger that pulls at it carries the real food
// from then on, and the place is empty.
class FoodItemSlot : public Component, public IDraggable {
 public:
  bool spawnedItem = false;      // there is something
  bool availableToPick = false;  // the player can reach it
  std::string foodKey;           // empty when there is nothing
  Ref<SceneObject> foodTemplate;
  Ref<SpriteRenderer> spriteRenderer;
  Ref<Collider2D> collider;
  Ref<Fridge> fridge;  // above it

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
