#pragma once

#include "engine/motion/Tween.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/progression/hints/PressableHint.h"

namespace nibbets {

// The hand that shows a new player what to do. It either taps on one thing, or moves from one thing to another. Then it hides for a
// while, and repeats this until it is removed.
class ActionHint : public PressableHint {
 public:
  enum MoveState { Spawning = 0, MovingToStart = 1, MovingToEnd = 2, Ending = 3 };
  enum MoveType { OnlyForward = 0, Stacionary = 1 };
  static constexpr float animRepeatWait = 10, animShowTime = 5, animInitialWait = 5;  // seconds

  float moveSpeed = 8;
  int priority = 0;  // a lower number matters more
  SoundItem appearSound;

  void ShowHint(Ref<Transform> start, glm::vec3 startOffset, Ref<Transform> end, glm::vec3 endOffset, MoveType moveType, float initialWaitTime,
                int hintPriority);
  void HideHint(const std::function<void()>& onComplete = {});
  // False once one of the things that the hand points at has been destroyed.
  bool HasTarget() const { return startTransform && (endTransform || !endTransform.id()); }
  bool StartsAt(const Ref<Transform>& thing) const { return startTransform == thing; }

  void Hide() override;
  void Show() override;
  glm::vec3 GetPosition() override { return transform->position(); }
  float GetHintSize() override { return 1.3f; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<ActionHint>& type) {
    type.base<PressableHint>().field("moveSpeed", &ActionHint::moveSpeed).field("appearSound", &ActionHint::appearSound);
  }

 private:
  Routine Demonstrate(float wait);
  void GrowTo(float share, float time, Ease ease);
  void PlaceAt(glm::vec3 position);
  bool HasArrived() const;

  glm::vec3 fromOffset{0}, toOffset{0};
  glm::vec3 defaultSize{0.8f};
  Ref<Transform> startTransform, endTransform;
  MoveState currentMoveState = Spawning;
  MoveType currentMoveType = Stacionary;
  Tween currentTween;
  Ref<SceneObject> picture;
  RoutineHandle demonstration;
};

}  // namespace nibbets
