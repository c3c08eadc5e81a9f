#pragma once

#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/creatures/behaviour/EmptyAction.h"

namespace nibbets {

// The first creature shows a new player the door of the first mini-game: it walks there, calls, and comes back whenever
// it was carried away. It rests while a story is told, and then stays with the player for a while, or the room that the
// story has opened would be empty at once.
class TutorialAIS : public Component {
 public:
  // Where the player may drop it meanwhile.
  static constexpr bool itemDragInEnabled = false;
  static constexpr bool doorDragInEnabled = true;
  static constexpr float AnimalDoorSoundDelay = 1;
  static constexpr float MinPositionCheckDistance = 0.25f;

  glm::vec3 tutorialDestination{0};  // its height is that of the floor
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
