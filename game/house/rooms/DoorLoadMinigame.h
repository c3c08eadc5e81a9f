#pragma once

#include "engine/draw/Renderer.h"
#include "engine/motion/Animator.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/Tappable.h"
#include "game/minigames/Minigame.h"
#include "game/story/StoryTimeItem.h"

namespace nibbets {

class GrownAnimal;

// A door of the house that leads into a mini-game. A tap starts the game, and an adult that is dropped on the door comes along.
// The tutorial leads new players to the door of the jumping game.
class DoorLoadMinigame : public Component, public Tappable {
 public:
  // ---- Settings
  bool testDoor = false;  // always open, for tests
  Minigame minigame = Minigame::PetsRacing;
  StoryTimeItem storyRequired;
  Ref<Renderer> renderer;
  Ref<Transform> hintTransform;  // where hints are shown; without it at the door itself
  SoundItem clickSound;
  Ref<Animator> animator;

  bool minigameUnlocked = false;

  DoorLoadMinigame() { maxDrag = 150; }
  Minigame GetMinigameType() const { return minigame; }
  bool CanDragNibbetOnSlot() const;
  bool OnDragNibbetOnSlot(const std::string& animalKey);  // false when the scene cannot be changed now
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
  bool LeadsNow() const;  // the tutorial is waiting for the player to go through this door
  Ref<Transform> HintPlace() const;
  void PutHintOnDoor();
  void ForceHint();
  void LeadNewPlayer();
  void ShowHandLater();
  Routine LeadAgainAndAgain();

  Ref<GrownAnimal> tutorialAnimal;  // the hand is shown again after each landing of this creature
  bool transitioning = false;
  bool hintsShown = false, forcedHintShow = false;
};

}  // namespace nibbets
