#pragma once

#include "engine/navigation/NavAgent.h"
#include "game/backbone/IDraggable.h"
#include "game/creatures/Animal.h"
#include "game/creatures/AnimalAI.h"
#include "game/creatures/AnimalParams.h"
#include "game/creatures/JumpingController.h"
#include "game/creatures/SleepController.h"
#include "game/house/ItemBase.h"

namespace nibbets {

// A creature that walks about by itself.
class GrownAnimal : public Animal, public IDraggable {
 public:
  using Ending = std::function<void(bool success)>;
  using SleepEnding = std::function<void(bool success, float time)>;

  // Who decides what it does.
  enum class ANIMAL_BEHAVIOUR_STATE { None = 0, AI = 1, Manual = 2, Tutorial = 3 };
  // What its body is doing.
  enum class ANIMAL_BODY_STATE {
    None = 0, Idle = 1, Moving = 2, Eating = 3, Jumping = 4, Falling = 5, Sleeping = 6, Dragging = 7, Animating = 8, Communicating = 9
  };

  std::unique_ptr<AnimalAI> animalAI;
  AnimalParams animalParams;
  Ref<SleepController> sleepController;
  Ref<JumpingController> jumpingController;
  ANIMAL_BEHAVIOUR_STATE behaviourState = ANIMAL_BEHAVIOUR_STATE::None;
  ANIMAL_BEHAVIOUR_STATE cachedBehaviourState = ANIMAL_BEHAVIOUR_STATE::None;  // before the player picked it up
  Ref<ItemBase> interactingItem;
  SoundItem eatStart01, eatEnd01;
  std::vector<SoundItem> eat01;
  Direction facingDirection = Direction::Right;

  ANIMAL_BODY_STATE bodyState() const { return _bodyState; }
  void ChangeBodyState(ANIMAL_BODY_STATE state) { _bodyState = state; }

  void Init(const std::string& key) override;
  void GetInterrupted(bool instant, Callback callback) override;
  void GetReadyForStoryTime(Ref<AIAction> emptyAction, Callback onComplete) override;
  void EndStoryTime() override;
  virtual void WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed);
  virtual void Sleep(int time, SleepEnding callback);
  virtual void EatFood(const std::string& foodKey, Callback callback);

  int GetPriority() override { return 49; }
  Transform* GetTransform() override { return transform; }
  bool IsInterruptible(bool isDrag) override;
  void OnDragStart(glm::vec3 touchPos) override;
  void OnDragContinue(glm::vec3, TouchPhase) override {}
  void OnDragEnd(glm::vec3 touchPos) override;
  void OnDragCanceled(glm::vec3 touchPos) override;
  void FallToFloor();

  void SetNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.SetNeedValue(need, amount); }
  int GetNeedValue(ANIMAL_NEEDS need) const { return animalParams.GetNeedValue(need); }
  void ChangeNeedValue(ANIMAL_NEEDS need, int amount) { animalParams.ChangeNeedValue(need, amount); }
  AnimalParams& GetAnimalParams() { return animalParams; }
  void EnableDisableNavmeshAgent(bool state);

  void onCreated() override;
  static void describe(Type<GrownAnimal>& type);

 protected:
  void LeaveDrag();  // whoever decided before decides again

 private:
  ANIMAL_BODY_STATE _bodyState = ANIMAL_BODY_STATE::None;
};

}  // namespace nibbets
