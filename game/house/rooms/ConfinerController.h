#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Collider2D.h"
#include "framework/Prelude.h"

namespace nibbets {

// An area of the house that the camera must not leave.
class ConfinerController : public Component {
 public:
  Ref<PolygonCollider2D> confiner;

  engine::Bounds Bounds() const { return confiner->bounds(); }
  virtual void RebuildConfiner(engine::Bounds newRoomBounds);
  // The share of the area's width that lies inside the confiner.
  float CheckAreaWithinConfiner(engine::Bounds area) const;

  static void describe(Type<ConfinerController>& type) { type.field("confiner", &ConfinerController::confiner); }
};

// The area around the open rooms. Where closed boxes stand beyond an edge, a shadow and a mask show that the house goes on
// there.
class ActiveAreaConfinerController : public ConfinerController {
 public:
  Ref<SpriteRenderer> leftBorderShadow, rightBorderShadow;
  Ref<SpriteRenderer> leftInactiveMask, rightInactiveMask;

  void RebuildConfiner(engine::Bounds newRoomBounds) override;
  // Both compare only x, and count points on the edges as outside.
  bool CheckPointWithinConfiner(glm::vec2 point) const { return CheckPointWithinBufferedConfiner(point, 0); }
  bool CheckPointWithinBufferedConfiner(glm::vec2 point, float bufferSize) const;

  void onStarted() override;
  void onFrame() override;
  static void describe(Type<ActiveAreaConfinerController>& type);

 private:
  void CheckBorders();
  void HideBorders();
  void ShowBorder(bool left, bool right);
};

// Puts a shadow on the left or right edge of an area. The shadow is hidden while a story plays.
class ConfinerBorderShadow : public Component {
 public:
  bool isRightSide = false;
  Ref<PolygonCollider2D> confiner;

  // Moves the shadow to the area's left or right edge and makes it as high as the area.
  static void Place(SpriteRenderer& shadow, const engine::Bounds& area, bool right);

  void onCreated() override { spriteRenderer = object->get<SpriteRenderer>(); }
  void onStarted() override;
  void onFrame() override;
  static void describe(Type<ConfinerBorderShadow>& type);

 private:
  void Show() { spriteRenderer->setEnabled(true); }
  void Hide() { spriteRenderer->setEnabled(false); }
  Ref<SpriteRenderer> spriteRenderer;
};

// Marks the picture that hides a locked part of the house.
class InactiveAreaMask : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;
  void onCreated() override { spriteRenderer->setEnabled(true); }
  static void describe(Type<InactiveAreaMask>& type) { type.field("spriteRenderer", &InactiveAreaMask::spriteRenderer); }
};

}  // namespace nibbets
