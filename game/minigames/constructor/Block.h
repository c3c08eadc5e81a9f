#pragma once

#include <optional>

#include "engine/draw/SpriteRenderer.h"
#include "engine/physics/Body2D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/IDraggable.h"
#include "game/minigames/constructor/BaseBlock.h"

namespace nibbets::ConstructorMinigame {

// A block on the building site. It falls and can be pushed; while the player holds it, it is light, keeps its rotation and
// follows the finger.
class Block : public BaseBlock, public IDraggable {
 public:
  static constexpr float MaxIdleVelocity = 0.01f;
  static constexpr float PostDragNonIdleTime = 0.5f;
  static constexpr float DefaultMass = 5;
  static constexpr float HeldBlockMass = 0.02f;  // light, so that a dragged block does not knock a building over
  static constexpr float kLongestPush = 0.3f;    // units a physics step; a faster block would throw others off the site

  glm::vec4 staticBlockColor{1};
  float minHitSFXVelocity = 1;
  SoundItem blockReleaseSFX, floorHitSFX;
  Ref<SpriteRenderer> renderer;

  bool IsStatic() const { return isStatic; }  // laid by the level, or part of a finished building
  bool IsIdle() const { return isIdle; }      // lies still, and the player let go of it a while ago

  void Hold();
  void Release();
  void SetStatic(bool changeColor);
  void GiveAway();  // switches its physics off, so that the dumpster can move it
  void SetLayerOrder(int order) { renderer->sortingOrder = order; }
  void SetBlockSprite(std::shared_ptr<Sprite> picture) { renderer->sprite = std::move(picture); }
  Bounds GetBounds() const { return renderer->bounds(); }
  Ref<Body2D> GetRigidBody() const { return rb; }
  std::shared_ptr<Sprite> GetCurrentSprite() const { return renderer->sprite; }
  void SetDragMovePoint(glm::vec2 target) { dragTargetPos = target; }
  glm::vec2 GetDragMovePoint() const { return dragTargetPos.value_or(transform->position()); }
  void LetGoAtMovePoint();

  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3, TouchPhase) override {}
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override { OnDragEnd(touchPos); }
  Transform* GetTransform() override { return transform; }
  bool IsInterruptible(bool isDrag) override;
  int GetPriority() override;

  void onCreated() override;
  void onFrame() override;
  void onPhysicsStep() override;
  void onContactEnter(const Contact& contact) override;
  void onDestroyed() override;
  static void describe(engine::Type<Block>& type);

 private:
  void Stop();
  bool IsFree(glm::vec2 place) const;

  Ref<Body2D> rb;
  std::optional<glm::vec2> dragTargetPos;  // where the finger drags the block
  std::optional<float> restOfWay;          // to `dragTargetPos`; set once the finger has let go
  float dragReleaseTimer = 0;
  bool isStatic = false, isIdle = false, beingDragged = false, isGivenAway = false;
};

}  // namespace nibbets::ConstructorMinigame
