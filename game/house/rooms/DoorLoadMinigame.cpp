/*
 * Lets the player enter a mini-game through a door, by a tap or by dropping a creature on it, and
 * controls the hints at that door. The door opens at the start if its game is already unlocked,
 * and otherwise when its story finishes. Both ways in go through `Enter`, whose result blocks
 * further entries while the scene changes. Two flags steer the hints: `hintsShown` records that
 * the current situation has been dealt with, and `forcedHintShow` keeps the check in `onFrame`
 * from interfering.
 */
#include "game/house/rooms/DoorLoadMinigame.h"

#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creatures/Adult.h"
#include "game/house/HouseController.h"
#include "game/minigames/MinigameManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/hints/SlotHint.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {
namespace {

constexpr float kFirstHintTime = 5;  // seconds for which a door shows its hint after a story has unlocked it

}  // namespace

void DoorLoadMinigame::onCreated() { HouseController::Instance->RegisterMinigameDoor(this); }

void DoorLoadMinigame::onStarted() {
  if (testDoor) minigameUnlocked = true;
  if (MinigameManager::Instance->GetMinigameState(minigame) != MinigameState::Unlocked) {
    StoryTimeManager::OnStoryTimeFinished.add(this, &DoorLoadMinigame::StoryTimeFinished);
    return;
  }
  minigameUnlocked = true;
  HouseController::Instance->RecalculateActiveArea();
  if (!IsNewPlayersDoor()) return;
  ForceHint();
  // `LeadNewPlayer` needs the first creature, which exists only after the house has been set up.
  HouseController::OnHouseControllerLoad.add(this, &DoorLoadMinigame::LeadNewPlayer);
}

// Receives the end of every story, and stops listening once its own has come.
void DoorLoadMinigame::StoryTimeFinished(const std::string& story) {
  if (story != storyRequired.name) return;
  // Set before the recalculation, so that code which reads the flag during it finds the door open.
  minigameUnlocked = true;
  HouseController::Instance->RecalculateActiveArea();
  StoryTimeManager::OnStoryTimeFinished.remove(this, &DoorLoadMinigame::StoryTimeFinished);
  ForceHint();
  if (IsNewPlayersDoor())
    LeadNewPlayer();
  else
    after(kFirstHintTime, [this] { StopForcedHintShow(); });
}

// ---- Starting the mini-game

void DoorLoadMinigame::OnTap() {
  if (!minigameUnlocked || transitioning) return;
  Enter();
  if (animator) animator->setTrigger("Click");
}

bool DoorLoadMinigame::CanDragNibbetOnSlot() const {
  return !transitioning && !(SceneTransitionManager::Instance && SceneTransitionManager::Instance->IsTransitionActive());
}

bool DoorLoadMinigame::OnDragNibbetOnSlot(const std::string& animalKey) {
  if (transitioning) return false;
  // Registered before `Enter`, so the traveller is already listed when loading begins.
  MinigameManager::Instance->AddTravellingNibbet(animalKey, true);
  Enter();
  return transitioning;
}

void DoorLoadMinigame::Enter() {
  const auto step = "Started " + NameOf(minigame) + " Minigame";
  AnalyticsWrapper::TrackEventOnce(step, step);
  SoundManager::Play(&clickSound);
  // If loading is refused this stays false, and the door can be tried again.
  transitioning = MinigameManager::Instance->LoadMinigame(minigame, "", false);
}

// ---- Hints

bool DoorLoadMinigame::IsNewPlayersDoor() const {
  // Covers the stages up to and including `FirstStoryCompleted`, whereas `LeadsNow` holds at
  // exactly that stage.
  return minigame == Minigame::Jumper && TutorialManager::Instance &&
         TutorialManager::Instance->tutorialStage <= TutorialManager::FirstStoryCompleted;
}

bool DoorLoadMinigame::LeadsNow() const {
  return IsNewPlayersDoor() && TutorialManager::Instance->tutorialStage == TutorialManager::FirstStoryCompleted;
}

Ref<Transform> DoorLoadMinigame::HintPlace() const { return hintTransform ? hintTransform : Ref<Transform>(transform); }

void DoorLoadMinigame::PutHintOnDoor() {
  const auto hint = HouseController::Instance->GetItemHint();
  if (!hint) return;
  hint->ShowHint(HintPlace(), [this](GrownAnimal& carried) {
    // Only an `Adult` can be accepted here; for another grown creature the cast gives null and the
    // callback returns false.
    auto* adult = dynamic_cast<Adult*>(&carried);
    return adult && adult->DropIntoDoor(*this);
  });
}

void DoorLoadMinigame::ForceHint() {
  forcedHintShow = true;
  PutHintOnDoor();
  hintsShown = true;
}

// Ends unforced hints too. With both flags cleared, `onFrame` takes over again: if the player is
// still carrying a creature and the door is visible, the hint can return in the next frame.
void DoorLoadMinigame::StopForcedHintShow() {
  forcedHintShow = false;
  HouseController::Instance->HideHints(HintPlace());
  hintsShown = false;
}

void DoorLoadMinigame::LeadNewPlayer() {
  const auto first = HouseController::Instance->GetAnimalObject(HouseController::FirstAnimalKey);
  tutorialAnimal = first ? first->get<GrownAnimal>() : Ref<GrownAnimal>();
  // Without the first creature there are no landings to wait for, but the hand's routine still
  // starts below.
  if (tutorialAnimal) tutorialAnimal->FallEndEvent.add(this, &DoorLoadMinigame::ShowHandLater);
  ShowHandLater();
}

void DoorLoadMinigame::ShowHandLater() {
  // Ends the previous loop first, so that landings do not pile up several loops and each landing
  // starts the wait from the beginning.
  stopRoutines();
  start(LeadAgainAndAgain());
}

// Shows the tutorial's hand on the door again and again until the player has played this mini-game. Stories, windows and
// decorating hide the hand, and no further box can be opened before.
Routine DoorLoadMinigame::LeadAgainAndAgain() {
  for (;;) {
    co_await seconds(TutorialManager::storyHintTimeOut);
    // Checked after the wait, because the tutorial may have moved on meanwhile. This ends the
    // loop, while a creature being carried only skips one round.
    if (!IsNewPlayersDoor()) co_return;
    if (!HouseController::Instance->isNibbetBeingDragged) TutorialManager::Tell(&TutorialManager::ShowMinigameHint, Ref<Transform>(transform));
  }
}

// While the player carries an adult, the door shows a hint that the adult can be dropped on it.
void DoorLoadMinigame::onFrame() {
  if (!minigameUnlocked || forcedHintShow) return;
  if (LeadsNow()) return;
  const bool carries = HouseController::Instance->isNibbetBeingDragged;
  // The door may already be on screen when the carrying begins, so the visibility handler is
  // called directly instead of waiting for the door to come into view.
  if (carries && !hintsShown && renderer && renderer->isVisible()) {
    TutorialManager::Tell(&TutorialManager::HideMinigameHint);
    onBecameVisible();
  } else if (!carries && hintsShown) {
    onBecameInvisible();
  }
}

void DoorLoadMinigame::onBecameVisible() {
  if (!minigameUnlocked || hintsShown) return;
  const auto& house = *HouseController::Instance;
  if (!house.isNibbetBeingDragged && !LeadsNow()) return;
  // For a carried creature that is not an adult no hint is placed, but `hintsShown` is still set,
  // so `onFrame` does not repeat the attempt in each frame.
  if (house.isAdultBeingDragged || LeadsNow()) PutHintOnDoor();
  hintsShown = true;
}

void DoorLoadMinigame::onBecameInvisible() {
  // Leaving the screen ends a forced hint as well.
  if (minigameUnlocked && hintsShown) StopForcedHintShow();
}

void DoorLoadMinigame::describe(Type<DoorLoadMinigame>& type) {
  using Self = DoorLoadMinigame;
  type.base<Tappable>().field("testDoor", &Self::testDoor).field("minigame", &Self::minigame).field("storyRequired", &Self::storyRequired);
  type.field("renderer", &Self::renderer)
      .field("hintTransform", &Self::hintTransform)
      .field("clickSound", &Self::clickSound)
      .field("animator", &Self::animator);
}

}  // namespace nibbets
