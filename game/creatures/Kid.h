/*
 * Declares the young form of a house creature, which adds growth and taps to what a grown creature
 * can do. Meals, sleep, walks and interruptions come in through overrides of the creature base,
 * and taps through the click interface. Growing up depends on state kept here between those calls:
 * the rounds counted in `rounds` and the flag `readyToGrowUp_`.
 */
#pragma once

#include "game/backbone/touches/IClickable.h"
#include "game/creatures/GrownAnimal.h"
#include "game/creatures/growing/GrowthCall.h"
#include "game/creatures/growing/GrowthRounds.h"

namespace nibbets {

// A creature that is still growing. After some meals with a good sleep behind each it calls to be tapped, and grows up.
class Kid : public GrownAnimal, public IClickable {
 public:
  GrowthCall growth;
  bool readyToGrowUp() const { return readyToGrowUp_; }
  bool HasSleptWhileAway() const { return rounds.sleptWhileAway; }  // and comes back rested

  void Init(const std::string& key) override;
  std::string GetAnimalKey() override { return animalKey; }
  bool IsKid() const override { return true; }
  void GetInterrupted(bool instant, Callback callback) override;
  void EndStoryTime() override;
  void WalkTo(glm::vec3 target, Ending callback, bool animate, bool staticPosition, float movementSpeed) override;
  void Sleep(int time, SleepEnding callback) override;
  void EatFood(const std::string& foodKey, Callback callback) override;

  int GetPriority() override { return GrownAnimal::GetPriority(); }
  Transform* GetTransform() override { return transform; }
  void OnDragStart(glm::vec3 touchPos) override;
  void OnClickStart(glm::vec3 touchPos) override;
  // Continuing, ending or cancelling a click does nothing, so the response to a press has to begin
  // in `OnClickStart`.
  void OnClickContinue(glm::vec3) override {}
  void OnClickEnd(glm::vec3) override {}
  void OnClickCanceled(glm::vec3) override {}
  void OnClickDialog(glm::vec2 place);

  static void describe(Type<Kid>& type);

 private:
  void ChewFood();
  void EatUp();
  void EndMeal();

  // Both conditions must hold. The public `readyToGrowUp()` reports the flag alone, so it can be
  // true while the rounds do not yet suffice.
  bool IsReady() const { return rounds.AreEnough() && readyToGrowUp_; }
  void CheckGrowth(bool checkEat);
  void GrowUpStart();

  Ref<SoundObject> eatSoundObjectLoop;
  Callback onMealEnd;
  GrowthRounds rounds;
  bool readyToGrowUp_ = false;
};

}  // namespace nibbets
