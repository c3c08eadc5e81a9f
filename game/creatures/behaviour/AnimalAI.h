#pragma once

#include "engine/navigation/NavAgent.h"
#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// The will of a grown creature: decides what it does next, and walks it there.
class AnimalAI {
 public:
  using Callback = std::function<void()>;
  using Ending = AIAction::Ending;
  static constexpr float SPEED_LOW = 2;   // the slowest walk that a caller can ask for
  static constexpr float SPEED_HIGH = 6;  // the fastest walk that a caller can ask for

  AnimalAI(GrownAnimal& animal, Ref<NavAgent> agent);

  Ref<NavAgent> navigation_agent;
  Ref<AIAction> lastAction;         // none after a decision that found nothing to do
  Ref<AIAction> lastNonNullAction;  // kept through decisions that found nothing
  int decisionsInVain = 0;          // decisions since `lastNonNullAction` that found nothing
  Ending movementCallback;          // for the end of the present walk
  bool staticTarget = true;         // false if the goal of the walk moves
  Event<> ActionEndEvent;

  Ref<AIAction> currentAction() const { return _currentAction; }
  // Also makes the house record the creature's place and needs.
  void SetCurrentAction(Ref<AIAction> action);

  void ManualUpdate();  // called first in each frame of the creature
  bool BehaviourUpdatesAI() const;
  bool BodyStateUpdatesAI() const;
  void DecideNewAction();
  // Starts an action that a caller has chosen for the creature.
  void SelectAction(Ref<AIAction> action);
  void FinishActionSequence(bool success);

  // Returns false if there is no path. `speed` is a share of the fastest walk, or -1 for a random speed.
  bool SetDestination(glm::vec3 destination, bool animate, bool staticPosition, float speed);
  void ChangeMovementSpeed(float speedOverride);
  void InterruptMovement(bool instant, Callback callback);

 private:
  Ending Finisher();
  bool ShowNeed(Ref<AIAction> chosen);
  void Idle(bool canPlaySpecialAnim);
  void Roam();
  void RoamTo(glm::vec3 target);

  void Walk();
  void AnimateWalk();
  void Nudge();
  void FollowAction();
  void Arrive(const char* how);
  void ReturnToMesh();
  bool TakePath(glm::vec3 destination);
  bool FindPath(glm::vec3 destination, NavPath& path);
  void PutOnFloor(float depth);

  GrownAnimal& animal;
  Ref<AIAction> _currentAction;
  bool updateMovementAnimation = true;
  glm::vec3 initialMovementPostition{0};
  bool movementOvershootFlag = false;
  float movementNudgeTimer = 1;
};

}  // namespace nibbets
