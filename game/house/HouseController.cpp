/*
 * Runs the house scene: it registers itself as the instance of its three parts, spawns the saved
 * things and creatures, and then plays either the first run or an ordinary start. After that it
 * mostly reacts to events, by refreshing the boxes, recalculating the camera areas or checking
 * whether the game is completed. It also lends out hints from a pool.
 */
#include "game/house/HouseController.h"

#include <algorithm>

#include "engine/physics/Physics3D.h"
#include "framework/analytics/GoogleAnalytics.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/GlobalConstants.h"
#include "game/backbone/JumperDropTracker.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/creatures/growing/HatchingStars.h"
#include "game/furniture/beds/NurseryBed.h"
#include "game/furniture/food/BabyFoodMachine.h"
#include "game/house/HouseTouchController.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/albums/PetsCollectionUI.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/hints/PetsCollectionHint.h"
#include "game/progression/hints/SlotHint.h"
#include "game/story/StoryTimeManager.h"
#include "services/ads_analytics/AdServices.h"
#include "services/ads_analytics/analytics/AnalyticsWrapper.h"

namespace nibbets {

void HouseController::onCreated() {
  // The three parts are base classes of this one object, so all these instances lead to the same
  // controller and share its state.
  Instance.claim(this, Duplicate::NewestWins);
  HouseCreatures::Instance.set(this);
  HouseAreas::Instance.set(this);
  HouseCollectables::Instance.set(this);
  AnimalManager::OnAnimalStateChanged.add(this, &HouseController::OnAnimalStateChanged);
  StoryTimeManager::OnStoryTimeStarted.add(this, &HouseController::StoryTimeManager_OnStoryTimeStarted);
  StoryTimeManager::OnStoryTimeFinished.add(this, &HouseController::OnStoryTimeFinished);
  StoryTimeManager::OnStoryTimeUnlocked.add(this, &HouseController::StoryTimeManager_OnStoryTimeUnlocked);
  RoomUnlockManager::OnRoomUnlock.add(this, &HouseController::OnRoomUnlock);
  OnLoadAnimal.add(this, &HouseController::OnLoadAnimalHouse);
  CameraController::OnAspectRatioChange.add(this, &HouseController::OnViewChanged);
  // Hidden rooms are needed as well: the total area spans them, and stories open them.
  rooms = findAll<RoomData>(Inactive::Include);
  *defaultAnimalSpawnPos = firstAnimalPlace;
}

// Collectables and creatures must be there before the choice between first run and ordinary start,
// because `DropStartingCollectables` looks for both.
void HouseController::onStarted() {
  TouchControls::Instance->SetInterface(std::make_shared<HouseTouchController>());
  TouchControls::Instance->EnableTouches(true);
  TouchControls::Instance->ToggleCameraDrag(true);
  SoundManager::Play(&backgroundMusic, true);
  for (int i = 0; i < ITEM_HINT_INITIAL_SPAWN_COUNT; ++i) SpawnNewHint();

  SpawnCollectables();
  LoadAnimals();
  HatchingStars::DropAll();
  if (IsFirstTimePlaying())
    PlayStartAnimation();
  else
    DropStartingCollectables();
  PreparePetsCollectionHint();

  // Added only now, so currency changes during the loading above do not refresh the boxes one by
  // one; the single refresh below covers them.
  CurrencyManager::OnCurrencyUpdated.add(this, &HouseController::OnCurrencyUpdated);
  OnHouseControllerLoad();
  GoogleAnalytics::TrackPageview("House");
  AdServices::HidePanelAd(false);
  JumperDropTracker::TrackJumperDropEventOnce(openedHouseEventSO);
  Physics3D::ignoreLayers(GlobalConstants::Animal, GlobalConstants::Animal);
  ItemManager::Instance->RefreshActiveBoxes();
  // Comes last because the active area is measured from the things, boxes and babies that stand in
  // the house by now.
  OnViewChanged();
}

void HouseController::PreparePetsCollectionHint() {
  if (!petsCollectionHint) return;
  petsCollectionHint->SetEggSprite("");
  petsCollectionHint->Pulsate(false);
  petsCollectionHint->Init([this](const std::function<void(bool)>& completed) {
    petsCollectionUI->Open();
    if (completed) completed(false);
  });
}

// ---- The first run

// Gives a new player the first egg and opens its hatching view at once.
void HouseController::PlayStartAnimation() {
  Log::info("Playing start animation  house:" + object->name);
  UIManager::Instance->ShowUI(false, false);
  AnimalManager::Instance->UnlockAnimal(FirstAnimalKey, AnimalManager::Egg);
  DeleteAllCollectables();
  // Finds the egg only if unlocking has already made its object. Without one the hatching view is
  // skipped, but the bottles are still given.
  const auto first = GetAnimalObject(FirstAnimalKey);
  if (const auto egg = first ? first->get<Egg>() : Ref<Egg>()) egg->OpenHatchingScreen(true);
  constexpr int kFirstBottles = 3;
  for (int i = 0; babyFoodMachine && i < kFirstBottles; ++i) babyFoodMachine->GiveReward();
}

// Drops the first creature's stars again if the player closed the game before picking them up: they pay for the first box.
void HouseController::DropStartingCollectables() {
  // An empty id marks a reward that did not come from a hiding place. If one was restored from the
  // save, dropping the stars again would give them twice.
  if (TutorialManager::Instance->tutorialStage > TutorialManager::HatchFirstEgg || CheckIfCollectibleExists("")) return;
  const auto first = GetAnimalObject(FirstAnimalKey);
  if (!first) return;
  const auto place = first->transform->position();
  // Depth and height on the floor depend on each other. The depth is taken from a point 2.5 below
  // the creature, the floor's height is then read back for that depth, and the stars start 0.5
  // above it.
  const float depth = GetFloorZFromYStatic(place.y - 2.5f);
  AnimalManager::Instance->SpawnCollectables({place.x, GetFloorYFromZStatic(depth) + 0.5f, depth}, FirstAnimalKey);
}

// ---- The end of the game: no eggs or babies are left, all stories are told and all boxes are open

void HouseController::CheckForCompletedGame() {
  // One creature below the Kid stage is enough to stop here. The stories and things that follow
  // work the same way, except that a missing story manager or an empty item does not stop the
  // check.
  for (auto& row : AnimalManager::Instance->data->animalDict)
    if (AnimalManager::Instance->GetAnimalStage(row.Key) < AnimalManager::Kid) return;
  const auto& stories = StoryTimeManager::Instance;
  if (stories && !(stories->ActiveStoryTimes.empty() && stories->InactiveStoryTimes.empty())) return;
  for (auto& [tag, item] : ItemManager::Instance->activeItemDict)
    if (item && !item->object->isActiveInHierarchy()) return;
  constexpr double kDay = 86400;
  // Counts the first day as 1: after 36 hours, 129600 / 86400 = 1.5 is cut to 1 and the result is
  // 2.
  const int days = static_cast<int>((Time::unixSeconds() - *SavedData::first_launch_timestamp) / kDay) + 1;
  // Later events can run this check again on a completed game, which is why both calls are of the
  // kind that tracks once.
  AnalyticsWrapper::GA_TrackEventOnce("Completed The Game Days", "Generic", "Completed The Game In Days", std::to_string(days), days);
  AnalyticsWrapper::TrackEventOnce("Completed The Game", "Completed The Game");
}

// ---- Hints on free places, kept in a pool

Ref<SlotHint> HouseController::SpawnNewHint() {
  const auto made = slotHintTemplate ? instantiate(slotHintTemplate, transform) : Ref<SceneObject>();
  const auto hint = made ? made->get<SlotHint>() : Ref<SlotHint>();
  if (hint) slotHints.push_back(hint);
  return hint;
}

// Does not mark the hint as taken. The caller has to make it active before asking for another, or
// it gets the same one again. The result is empty if the pool has none free and the template is
// missing.
Ref<SlotHint> HouseController::GetItemHint() {
  for (auto& hint : slotHints)
    if (hint && !hint->active) return hint;
  return SpawnNewHint();
}

void HouseController::HideHints(Ref<Transform> targetTransform) {
  for (auto& hint : slotHints)
    if (hint && hint->item == targetTransform) hint->HideHint();
}

// ---- What changes in the house

void HouseController::OnAnimalStateChanged(const std::string&, AnimalStage stage) {
  // An egg or a baby would fail the check anyway, so it runs only for later stages.
  if (stage > AnimalManager::Baby) CheckForCompletedGame();
}

void HouseController::OnStoryTimeFinished(const std::string&) {
  CheckForCompletedGame();
  ItemManager::Instance->RefreshActiveBoxes();
  // Replaces the bounds that were set for the story. This needs `isStoryTimePlaying` to be off by
  // now, because the calculation returns early while it is on.
  RecalculateActiveArea();
}

void HouseController::StoryTimeManager_OnStoryTimeStarted(const std::string& storyKey) { CalculateSTBounds(storyKey); }

void HouseController::StoryTimeManager_OnStoryTimeUnlocked(const std::string&) { RecalculateActiveArea(); }

void HouseController::OnRoomUnlock(const std::string&) {
  ItemManager::Instance->RefreshActiveBoxes();
  RecalculateActiveArea();
}

void HouseController::OnCurrencyUpdated(const std::string&, int) { ItemManager::Instance->RefreshActiveBoxes(); }

// Both areas depend on the size of the picture, so a new aspect ratio makes both out of date.
void HouseController::OnViewChanged() {
  RecalculateActiveArea();
  RecalculateTotalArea();
}

void HouseController::describe(Type<HouseController>& type) {
  using H = HouseController;
  // Brings in the fields that the parts describe themselves; only the controller's own fields are
  // listed below.
  type.base<HouseCreatures>().base<HouseAreas>().base<HouseCollectables>();
  type.field("backgroundMusic", &H::backgroundMusic).field("slotHintTemplate", &H::slotHintTemplate).field("defaultDrawing", &H::defaultDrawing);
  type.field("petsCollectionHint", &H::petsCollectionHint).field("petsCollectionUI", &H::petsCollectionUI);
  type.field("openedHouseEventSO", &H::openedHouseEventSO).field("purchasedItemEventSO", &H::purchasedItemEventSO);
  type.field("firstAnimalPlace", &H::firstAnimalPlace)
      .field("Y_POS_MULTIPLIER", &H::Y_POS_MULTIPLIER)
      .order(Hook::Created, -90)
      .order(Hook::Started, 50);
}

}  // namespace nibbets
