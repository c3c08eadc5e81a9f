#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "framework/Prelude.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets {

// The piece of wallpaper or floor that the player pulls out of the window. It follows the finger in front of the house.
class DecorationDraggable : public Component, public IDraggable {
 public:
  static constexpr float Z_POS = -9;
  static constexpr float kSize = 1.8f;  // units

  Ref<SpriteRenderer> spriteRenderer;

  // `touchOffset` is the distance from the finger, in world coordinates.
  void Init(std::shared_ptr<Sprite> sprite, glm::vec2 position, glm::vec2 touchOffset);

  bool IsInterruptible(bool) override { return false; }
  void OnDragStart(glm::vec3 touchPos) override { MoveTo(touchPos); }
  void OnDragContinue(glm::vec3 touchPos, TouchPhase) override { MoveTo(touchPos); }
  void OnDragEnd(glm::vec3 touchPos) override { MoveTo(touchPos); }
  void OnDragCanceled(glm::vec3) override {}
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  static void describe(Type<DecorationDraggable>& type) { type.field("spriteRenderer", &DecorationDraggable::spriteRenderer); }

 private:
  void MoveTo(glm::vec3 touchPos);

  glm::vec2 dragOffset{0};
};

}  // namespace nibbets
