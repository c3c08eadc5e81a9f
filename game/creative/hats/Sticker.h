#pragma once

#include "engine/physics/Collider2D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/IDraggable.h"

namespace nibbets::HatDecoration {

// A sticker on the hat. The player can move it about; dropped beside the hat, it disappears.
class Sticker : public Component, public IDraggable {
 public:
  float forceZ = 0;  // depth, by which stickers cover each other
  Ref<PolygonCollider2D> myCollider;
  SoundItem DecorateRemoveItem;

  bool IsDragging();
  bool IsInterruptible(bool) override { return !IsDragging(); }
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3 touchPos, TouchPhase phase) override;
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override { OnDragEnd(touchPos); }
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }
  void ApplyStamp() { destroy(object); }

  static void describe(Type<Sticker>& type) { type.field("DecorateRemoveItem", &Sticker::DecorateRemoveItem); }

 private:
  bool IsOverHat() const;
  glm::vec2 touchOffset{0};  // from the finger to the middle of the sticker
};

}  // namespace nibbets::HatDecoration
