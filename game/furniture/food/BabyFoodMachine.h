#pragma once

#include "game/backbone/touches/Tappable.h"
#include "game/furniture/food/BFMSkinController.h"
#include "game/furniture/machines/WheelMachine.h"

namespace nibbets {

class Food;
class Kid;

// Makes the bottles of milk for the babies, as long as an adult runs in its wheel. The player pulls the bottles out; hungry
// kids come and ask for one.
class BabyFoodMachine : public WheelMachine, public Tappable {
 public:
  BabyFoodMachine() : WheelMachine({5, "machine", 6}) {}

  static constexpr const char* _TIMER_KEY = "BabyFoodMachineTimerKey";
  static constexpr const char* KEY_SAVEDATA_BOTTLES = "Baby_Food_Machine_Bottles";
  static constexpr int MAX_BOTTLES = 3;
  static constexpr float BOTTLE_TUTORIAL_RECHECK_TIME = 10;

  int foodItemSlots = MAX_BOTTLES;
  int activeFoodItems = 0;  // finished bottles in the machine
  Ref<SceneObject> bottleTemplate;
  glm::vec3 foodAskingOffset{0};  // from the machine to the middle of the area where kids ask
  SoundItem bottleMaking, bottleSlide, counterNumberChange, tapSound;

  // Calls `onComplete` with false if there is no room for the creature.
  void ActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete) override;
  void ActivateAskForFood(Ref<GrownAnimal> kid, nibbets::Slot::Completed onComplete);
  void StorytimeActivateQPM(Ref<GrownAnimal> animal, nibbets::Slot::Completed onComplete);
  void GiveReward() { SpawnBottle(); }
  int GetActiveBottleCount() const { return activeFoodItems; }
  // The finger at `touchPos` pulls a bottle out and carries it.
  void BottleClick(glm::vec3 touchPos);

  bool CheckAvailability(Ref<GrownAnimal> animal, const std::string& target, bool checkIntent) override;
  void Interrupt(Ref<GrownAnimal> animal, bool instant, Callback callback) override;
  void InterruptAll(bool instant, const std::string& target, Callback callback) override;
  std::string TimerKey() const override { return _TIMER_KEY; }
  void SetAnimalIntoMachine(const std::string& animalKey) override;
  void GiveOfflineCompletedReward(const std::string& animalKey) override;
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 51; }  // the bottles have 50, and are touched first

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<BabyFoodMachine>& type);

 private:
  // A kid that waits for a bottle.
  struct Asking {
    int number;
    Ref<GrownAnimal> kid;
    nibbets::Slot::Completed onComplete;
  };

  bool Suits(const nibbets::Slot& slot, const Animal& animal, const std::string& target) override;
  bool InvitesCarried() const override { return QPMMachine::InvitesCarried() && activeFoodItems < foodItemSlots; }
  void OnTap() override;

  void InteractQPM(const Stay& stay) override;
  void MakeNext();
  void OnSecond() override;
  void EndPeriod() override;
  void FinishBottle();

  bool IsMaking() const { return static_cast<bool>(bottleCreationTrackEntry); }
  bool SpawnBottle();
  void TakeBottle();
  void SaveBottles() const;
  void StopAsking(int number, bool success);
  void Ask(int number);
  void RefillForBeginners();

  std::unique_ptr<BFMSkinController> skinController;
  Ref<SoundObject> bottleMakingSO;
  Ref<TrackEntry> bottleCreationTrackEntry;  // of the bottle that is being made, if any
  bool isInStory = false;                    // the present runner works for a story
  std::vector<Asking> foodAskingAnimalList;
  int lastAsking = 0;
  float bottleTutorialRecheckTimer = 0;
};

}  // namespace nibbets
