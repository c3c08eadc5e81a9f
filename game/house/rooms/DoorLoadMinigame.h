#pragma once

#include "engine/draw/Renderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/minigames/Minigame.h"
#include "game/story/StoryTimeItem.h"

namespace nibbets {

class GrownAnimal;

// A door of the house that leads into a mini-game. A tap opens it, and an adult that is dropped on it goes along. A new
// player is led to the first of them.
class DoorLoadMinigame : public Component, public Tappable {
 public:
  // ---- Settings
  bool testDoor = false;  // open whatever the player has done
  Minigame minigame = Minigame::PetsRacing;
  StoryTimeItem storyRequired;
  Ref<Renderer> renderer;
  Ref<Transform> hintTransform;  // where hints hang, if not on the door itself
  SoundItem clickSound;
  Ref<Animator> animator;

  bool minigameUnlocked = false;

  DoorLoadMinigame() { maxDrag = 150; }
  Minigame GetMinigameType() const { return minigame; }
  bool CanDragNibbetOnSlot() const;
  bool OnDragNibbetOnSlot(const std::string& animalKey);  // false: the house cannot be left now
  void StopForcedHintShow();
  Transform* GetTransform() override { return transform; }

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onBecameVisible() override;
  void onBecameInvisible() override;
  static void describe(Type<DoorLoadMinigame>& type);

 protected:
  void OnTap() override;

 private:
  void StoryTimeFinished(const std::string& story);
  void Enter();
  bool IsNewPlayersDoor() const;
  bool LeadsNow() const;  // the first creature stands before it and calls
  Ref<Transform> HintPlace() const;
  void PutHintOnDoor();
  void ForceHint();
  void LeadNewPlayer();
  void ShowHandLater();
  Routine LeadAgainAndAgain();

  Ref<GrownAnimal> tutorialAnimal;  // after whose landings the hand comes again
  bool transitioning = false;
  bool hintsShown = false, forcedHintShow = false;
};

}  // namespace nibbets
