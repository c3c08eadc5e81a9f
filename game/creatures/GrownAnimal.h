#pragma once

#include "game/backbone/touches/IDraggable.h"
#include "game/creatures/Animal.h"
#include "game/creatures/AnimalStates.h"
#include "game/creatures/behaviour/AnimalAI.h"
#include "game/creatures/behaviour/AnimalMotor.h"
#include "game/creatures/behaviour/AnimalParams.h"
#include "game/creatures/bodies/AnimalFoamController.h"
#include "game/creatures/bodies/JumpingController.h"
#include "game/creatures/bodies/SleepController.h"
#include "game/creatures/bodies/WalkController.h"
#include "game/house/CarriedThing.h"
#include "game/house/places/ItemBase.h"

namespace nibbets {

class CollectibleReward;
class ObjectOfInterest;

// A creature that walks about the house by itself. Things, stories and the player move it through the few actions below: each
// calls back at its end, and each can be ended early by `GetInterrupted`.
class GrownAnimal : public Animal, public IDraggable, public AnimalStates {
 public:
  using Ending = std::function<void(bool success)>;
  using SleepEnding = std::function<void(bool success, float time)>;

  std::unique_ptr<AnimalAI> animalAI;
  std::unique_ptr<AnimalFoamController> foamController;
  Ref<AnimalMotor> animalMotor;
  AnimalParams animalParams;
  Ref<SleepController> sleepController;
  Ref<JumpingController> jumpingController;
  Ref<WalkController> movementController;
  ANIMAL_BEHAVIOUR_STATE behaviourState = ANIMAL_BEHAVIOUR_STATE::None;
  ANIMAL_BEHAVIOUR_STATE cachedBehaviourState = ANIMAL_BEHAVIOUR_STATE::None;  // before the player picked it up
  Ref<ItemBase> interactingItem;                                               // the thing in use, which sets this itself
  SoundItem eatStart01, eatEnd01;
  std::vector<SoundItem> eat01;
  bool bodyStateIsCustomAnimating = false;  // animations of the body then do not change the state to `Animating`
  Direction facingDirection = Direction::Right;
  Event<ANIMAL_BODY_STATE, ANIMAL_BODY_STATE> BodyStateChangeEvent;  // old, new; raised just before the change
  Event<> FallEndEvent;

  ANIMAL_BODY_STATE bodyState() const { return _bodyState; }
  void ChangeBodyState(ANIMAL_BODY_STATE state);
  void ChangeBehaviourState(ANIMAL_BEHAVIOUR_STATE state) { behaviourState = state; }

  void Init(const std::string& key) override;

  // ---- Actions. Places are in world coordinates, and every callback may be empty.
  // After a callback with true the body state is still `Moving`: the caller has to start the next action.
  // `movementSpeed` is a share of the fastest walk, or -1 for a random speed.
  virtual void WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed);
  // `time` and `height` are not used: both follow from the distance.
  void Jump(glm::vec3 endpoint, float time, float height, bool instantStart, JumpLandingType landingType, Ending completionCallback,
            Callback landingCallback, const std::string& jumpSoundKey, const std::string& landingSoundKey);
  virtual void Sleep(int time, SleepEnding callback);
  // The body state stays `Jumping` afterwards; the caller has to change it.
  void Bounce(int bounceAmount, float speed, float height, Ending completionCallback, float delay, Callback onBounceStart, Callback onBounceEnd);
  virtual void EatFood(const std::string& foodKey, Callback callback);
  // The creature takes out a reward with its paw and drops it, for the player to pick up.
  Ref<CollectibleReward> DropCurrency(const std::string& currencyName, int amount, glm::vec3 dropForce, Callback onDropCurrency,
                                      bool showHintIfNotPickedUp);
  void IdleInPlace(bool loop, float idlingDuration, Ending callback, bool canPlaySpecialAnim);
  // Flies from the player's finger straight to the target.
  void DropInto(glm::vec3 target, Ending callback, float speed);
  void PlayAnimation(const std::string& name, bool loop, AnimationTrack track, Callback onComplete = {}, Progress onProgress = {}) override;
  std::shared_ptr<ISpineAnimationsController> PlayAnimationUntil(const std::string& name, AnimationTrack track) override;
  void PlayAnimationFor(const std::string& name, int time, AnimationTrack track, Callback onComplete = {}) override;
  void PlayLoopAnimation(const std::string& name, int loopCount, AnimationTrack track, Callback onComplete = {}) override;
  void TakePlace(Slot& place, Slot::Completed onComplete);  // the place of a thing; must be free
  void ActivateFoamSkin() { skinController->AddActiveSkin("bath"); }

  // Ends what the body is doing. If the creature uses a thing, the callback waits until the thing has released it.
  void GetInterrupted(bool instant, Callback callback) override;
  void GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete) override;
  void EndStoryTime() override;

  // ---- Carried by the player
  int GetPriority() override { return 49; }
  Transform* GetTransform() override { return transform; }
  bool IsInterruptible(bool isDrag) override;
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3 touchPos, TouchPhase phase) override;
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override;
  void OnCameraUpdate();
  void FallToFloor();
  // False while the tutorial keeps the player from this.
  bool MayEnterThings() const;
  bool MayEnterDoors() const;
  // Whether the creature can use the thing now, and is tired enough if it would sleep there.
  bool GoesWhenDroppedOnto(ObjectOfInterest& use);
  bool DropOnto(const Ref<ObjectOfInterest>& choice);  // false if there is no choice
  // Ends a drag without dropping the creature anywhere, and without restoring `behaviourState`.
  void ForgetDrag();

  // ---- How it feels
  void SetNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.SetNeedValue(need, amount); }
  int GetNeedValue(ANIMAL_NEEDS need) const { return animalParams.GetNeedValue(need); }
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.ChangeNeedValue(need, amount); }
  int GetParamValue(ANIMAL_PARAMS parameter) const { return animalParams.GetParamValue(parameter); }
  AnimalParams& GetAnimalParams() { return animalParams; }
  void SubtractStandardNeedAmount();
  void EnableDisableNavmeshAgent(bool state);

  void onCreated() override;
  void onFrame() override;
  void onLate() override;
  void onBecameVisible() override;
  static void describe(Type<GrownAnimal>& type);

 protected:
  // Called when the player lets go of the creature: finds a thing for it, or lets it fall.
  virtual void Drop();
  Ref<SceneObject> ThingBehind() const;  // behind the creature's belly
  Ref<ObjectOfInterest> BestOf(const SceneObject& thing);
  Ref<ObjectOfInterest> ThingBelow();

 private:
  Routine LoseNeeds();
  void LeaveState(ANIMAL_BODY_STATE old);
  void EnterState(ANIMAL_BODY_STATE next, ANIMAL_BODY_STATE old);
  void AnimateBody(AnimationTrack track);

  void EndWalk(bool success, Ref<AIAction> before, const Ending& given);
  void PlayIdle(bool loop, Ending callback, bool canPlaySpecialAnim);

  Callback AfterAction(Callback callback);
  void EndEating(bool instant, Callback callback);
  void EndAnimation(bool instant, Callback callback);
  void WhenOver(Ref<TrackEntry> entry, Callback callback);
  Routine Await(Ref<TrackEntry> entry, Callback callback);

  void PickUp();
  void TurnToMovement();
  glm::vec3 PlaceInView() const;
  bool LetGo();
  bool DropOntoHint();

  ANIMAL_BODY_STATE _bodyState = ANIMAL_BODY_STATE::None;
  RoutineHandle needs;
  float idlingTimer = 0;
  glm::vec3 prevPos{0};
  Callback currencyInPaw;  // drops the reward that `DropCurrency` has put into the paw; empty if there is none

  // ---- The present drag
  bool isHeld = false;
  CarriedThing inHand;
  glm::vec3 lastAnimalPos{0};
  glm::vec3 placeInView{0};  // relative to the camera, in the last frame
  glm::vec3 handSpeed{0};    // with which the player's hand moves the creature across the picture; scrolling the house is no throw
};

}  // namespace nibbets
