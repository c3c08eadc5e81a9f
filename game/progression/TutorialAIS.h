#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/behaviour/EmptyAction.h"

namespace nibbets {

// Makes the first creature guide a new player to the door of the first mini-game: it walks there, calls, and comes back
// whenever the player has carried it away. The guide takes part in stories, and stays where the first story ends for a while,
// so that the room that this story has opened is not empty at once.
class TutorialAIS : public Component {
 public:
  // Whether the player may drop the guide onto things of the house, and into doors.
  static constexpr bool itemDragInEnabled = false;
  static constexpr bool doorDragInEnabled = true;
  static constexpr float AnimalDoorSoundDelay = 1;
  static constexpr float MinPositionCheckDistance = 0.25f;

  glm::vec3 tutorialDestination{0};  // the height is ignored: the guide stands on the floor
  Ref<EmptyAction> emptyAction;
  std::vector<SoundItem> doorReachSounds;

  void InitiateSequence(Ref<GrownAnimal> guide);

  void onFrame() override;
  static void describe(Type<TutorialAIS>& type);

 private:
  void TakeOver(Ref<GrownAnimal> guide);
  void WalkThere();
  void Arrive();
  void StepAside();
  void Wave();
  void Call();
  bool IsThere() const;
  bool RestsForStory();

  Ref<GrownAnimal> animal;
  Ref<SoundObject> soundObject;
  bool reachedDestination = false;
  bool isResting = false;
  double leavesStageAt = 0;  // in game time
};

}  // namespace nibbets
