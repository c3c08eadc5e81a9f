#pragma once

#include "engine/navigation/NavAgent.h"
#include "game/creatures/behaviour/AIAction.h"

namespace nibbets {

// The will of a grown creature: decides what it does next, and walks it there.
class AnimalAI {
 public:
  using Callback = std::function<void()>;
  using Ending = AIAction::Ending;
  static constexpr float SPEED_LOW = 2;   // the slowest walk that anybody can order
  static constexpr float SPEED_HIGH = 6;  // and the fastest

  AnimalAI(GrownAnimal& animal, Ref<NavAgent> agent);

  Ref<NavAgent> navigation_agent;
  Ref<AIAction> lastAction;         // also when it is over; none after it found nothing to do
  Ref<AIAction> lastNonNullAction;  // never forgotten
  int decisionsInVain = 0;          // since then
  Ending movementCallback;          // of the present walk
  bool staticTarget = true;         // the walk's goal does not move
  Event<> ActionEndEvent;

  Ref<AIAction> currentAction() const { return _currentAction; }
  // The house notes where the creature is and how it feels.
  void SetCurrentAction(Ref<AIAction> action);

  void ManualUpdate();  // first in each frame of the creature
  bool BehaviourUpdatesAI() const;
  bool BodyStateUpdatesAI() const;
  void DecideNewAction();
  // Starts what somebody else has chosen for it.
  void SelectAction(Ref<AIAction> action);
  void FinishActionSequence(bool success);

  // False when there is no way. Speed: a share of the fastest walk, or -1 for whatever it feels like.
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
