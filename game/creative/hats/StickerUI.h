#pragma once

#include "engine/ui/ScrollView.h"
#include "framework/Prelude.h"
#include "game/house/DragStates.h"

namespace nibbets::HatDecoration {

// A sticker in the list. A finger that moves up or down pulls the sticker out; one that moves sideways scrolls the list.
class StickerUI : public Component, public PointerDownHandler, public DragHandler, public PointerUpHandler, public AttentionHandler {
 public:
  Ref<ScrollView> scrollRect;
  Ref<SceneObject> lockGO;
  DragStates dragState = DragStates::NONE;

  void SetIndex(int place) { index = place; }
  int GetIndex() const { return index; }
  bool IsLocked() const { return isLocked; }
  void Lock(bool lock);
  void OnClickSticker(glm::vec3 screenPosition) const;

  void onStarted() override;
  void onPointerDown(const PointerEvent& event) override;
  void onDrag(const PointerEvent& event) override;
  void onPointerUp(const PointerEvent& event) override;
  void onPressLost() override;
  static void describe(Type<StickerUI>& type);

 private:
  void Decide(const PointerEvent& event);

  int index = -1;
  bool isLocked = false;
  // In pixels. Pulls the sticker out: at most x sideways, and at least y up or down.
  glm::vec2 dragItemThreshold{60, 20};
  // In pixels. Scrolls the list: at least x sideways and at most y up or down, or at least z sideways.
  glm::vec3 dragScrollThreshold{30, 20, 70};
  glm::vec2 startPosition{0};
};

}  // namespace nibbets::HatDecoration
