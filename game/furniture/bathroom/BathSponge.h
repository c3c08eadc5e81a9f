#pragma once

#include "game/backbone/touches/IDraggable.h"
#include "game/furniture/bathroom/BathToy.h"

namespace nibbets {

// The sponge with which the player washes a creature in the bath. Let go, it flies back to the edge of the bath; while the
// bath is empty it lies on its shelf.
class BathSponge : public BathToy, public IDraggable {
 public:
  glm::vec3 touchPositionOffset{0};  // from the finger

  void Enable(bool enable);

  bool IsInterruptible(bool) override { return true; }
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3 touchPos, TouchPhase) override { Hold(touchPos); }
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override { OnDragEnd(touchPos); }
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onCreated() override;
  static void describe(Type<BathSponge>& type);

 private:
  void Hold(glm::vec3 touchPos);
  void Return();
  bool isLent = false;  // a creature bathes, so the player may take the sponge
};

}  // namespace nibbets
