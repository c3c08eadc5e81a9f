#include <algorithm>

#include "engine/flow/FlowMachine.h"
#include "engine/input/Screen.h"
#include "engine/text/NumberText.h"
#include "framework/Lists.h"
#include "framework/SplitText.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/creatures/Adult.h"
#include "game/creatures/Baby.h"
#include "game/creatures/behaviour/ObjectOfInterest.h"
#include "game/creatures/growing/AnimalManager.h"
#include "game/house/HouseAreas.h"
#include "game/house/HouseCollectables.h"
#include "game/house/HouseCreatures.h"
#include "game/house/places/HouseFloor.h"
#include "game/house/purse/CollectibleReward.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/things/ItemManager.h"
#include "game/progression/albums/StickerBookPopUp.h"
#include "game/progression/boxes/EggBox.h"
#include "game/progression/boxes/StickerBox.h"
#include "game/progression/eggs/Egg.h"
#include "game/progression/hints/ActionHintManager.h"
#include "game/progression/hints/HintManager.h"
#include "game/progression/hints/PetsHint.h"
#include "game/story/CraftedItemPrice.h"
#include "game/story/StoryTimeManager.h"
#include "game/story/StoryTimePopUp.h"
#include "game/story/StoryVariables.h"
#include "services/ads_analytics/analytics/TraceLogging.h"

// Starts and ends stories, and gives the house back to the player afterwards.
namespace nibbets {
namespace {

using Stage = AnimalManager::AnimalStage;

constexpr float kLongestSkip = 10;  // seconds from the skip button to the end of the story
constexpr float kLongestDark = 10;  // seconds for which a story may leave its cover closed

void Trace(const std::string& message) { TraceLogging::Log(TraceLogging::LogPrio::HIGH, typeid(StoryTimeManager), message); }

// All creatures of a stage that are in the house, as the class that they have at that stage, such as `Egg`.
template <class Kind>
std::vector<Ref<Kind>> All(Stage stage) {
  std::vector<Ref<Kind>> found;
  for (auto& key : AnimalManager::Instance->GetAllAnimalsOfStage(stage)) {
    const auto object = HouseCreatures::Instance->GetAnimalObject(key);
    if (const auto animal = object ? object->get<Kind>() : Ref<Kind>()) found.push_back(animal);
  }
  return found;
}

}  // namespace

// ---- Beginning

void StoryTimeManager::StartStoryTimeAnimated(const std::string& stKey, Ref<StoryTimeScriptableObject> story) {
  if (HintManager::Instance) HintManager::Instance->OpenStoryInstantly(stKey, story);
}

void StoryTimeManager::InitStoryTime(const std::string& stKey, Ref<StoryTimeScriptableObject> story, bool isTest) {
  if (isStoryTimePlaying || opening.isRunning()) return;
  SceneTransitionManager::Instance->AnimateTransition(true);
  AddStoryTimeToPreloader(stKey, LoadPriority::High);
  opening = start(Open(stKey, story ? story : manager->GetStoryTime(stKey), isTest));
}

// Looks the story's `entry` up in each frame: a story that is locked while it loads leaves `storyTimePrefabs`, and may come back.
Routine StoryTimeManager::Open(std::string stKey, Ref<StoryTimeScriptableObject> story, bool isTest) {
  auto entry = storyTimePrefabs->Get(stKey);
  while (entry && entry->State() != PreloadableState::Done) {
    co_await nextFrame();
    entry = storyTimePrefabs->Get(stKey);
  }
  if (StartStoryTime(entry ? entry->Prefab : Ref<SceneObject>(), stKey, story, isTest)) co_return;
  Log::error("StoryTimeManager - the story " + stKey + " cannot be played");
  GiveBack(stKey);
  while (SceneTransitionManager::Instance->State() == TransitionState::AnimateOutStart) co_await nextFrame();
  SceneTransitionManager::Instance->AnimateTransition(false);
  TouchControls::Instance->EnableTouches(true);
}

bool StoryTimeManager::StartStoryTime(Ref<SceneObject> flow, const std::string& storyKey, Ref<StoryTimeScriptableObject> story, bool isTest) {
  const auto played = flow && story ? instantiate(flow) : Ref<SceneObject>();
  const auto machine = played ? played->get<FlowMachine>() : Ref<FlowMachine>();
  std::vector<std::string> required;
  for (auto& requirement : story ? story->requirements : Requirements())
    if (requirement.type == StoryTimeRequirementType::Animal && GetAnimalKey(requirement.value) != "any")
      required.push_back(GetAnimalKey(requirement.value));
  if (!machine || !StoryVariables(required, isTest, storyTimeObjectHolder).SetVariables(*machine)) {
    destroy(played);
    return false;
  }
  Screen::setStaysAwake(true);
  isStoryTimePlaying = true;
  isStoryTimeStarting = false;
  currentStoryTimePlayingName = storyKey;
  currentStoryTimePlaying = story;
  currentStoryTimeObject = played;
  activeFlowMachine = machine;
  CameraController::Instance->InvalidateConfinerCaches();
  Trace(storyKey + " Starting StoryTime. Animals: " + Join(required, ", "));
  SetStage();
  ClearHouse();
  played->setActive(true);
  if (!machine->hears(StoryTimePopUp::SKIP_EVENT))
    Log::error("flows/" + machine->graph + ".json: \"" + StoryTimePopUp::SKIP_EVENT + "\" leads nowhere");
  start(WatchTheDark());
  OnStoryTimeStarted(storyKey);
  return true;
}

// Hides everything that could be tapped during a story or distract from it: bubbles, hints, boxes and the buttons of the house.
// Silences babies that ask for something.
void StoryTimeManager::ClearHouse() {
  for (auto stage : {Stage::Baby, Stage::Kid})
    for (auto& animal : All<Animal>(stage)) animal->HideBubble(false);
  for (auto& baby : All<Baby>(Stage::Baby)) baby->BeQuiet();
  if (PetsHint::Instance) PetsHint::Instance->StopAnim();
  if (ActionHintManager::Instance) ActionHintManager::Instance->HideHints();
  for (auto& egg : All<Egg>(Stage::Egg)) egg->SetHideTimer();
  const auto hide = [this](auto& boxes) {
    for (auto& box : boxes) {
      if (!box || !box->object->isActiveItself()) continue;
      box->object->setActive(false);
      hiddenBoxes.push_back(box->object);
    }
  };
  hide(ItemManager::Instance->activeEggBoxList);
  hide(ItemManager::Instance->activeStickerBoxList);
  UIManager::Instance->ShowUI(false, false);
  HintManager::Instance->HideAllHints();
}

// Returns the currency that was paid for a story that cannot be played, and removes its opened hint, so that it gets a new one.
void StoryTimeManager::GiveBack(const std::string& stKey) {
  isStoryTimeStarting = false;
  CurrencyManager::Instance->CheckToReturnCurrency();
  if (const auto& hints = HintManager::Instance) hints->RemoveHint(hints->GetStoryHint(stKey));
}

// ---- The cast

void StoryTimeManager::SetupAnimals(const std::vector<Ref<Animal>>& animals, Action onComplete) {
  // The player may skip the story before all animals are ready; `story` is gone then.
  const auto begin = [this, animals, onComplete = std::move(onComplete), story = currentStoryTimeObject] {
    if (!story) return;
    EnableLetterBox(true);
    for (auto& animal : animals)
      if (const auto adult = animal.as<Adult>())
        adult->GetInterrupted(true, [adult, idle = emptyAction] { adult->animalAI->SetCurrentAction(idle); });
    if (onComplete) onComplete();
  };
  for (auto& animal : animals) AddOnce(cast, animal);
  const auto stillBusy = std::make_shared<std::size_t>(animals.size());
  if (animals.empty()) return begin();
  for (auto& animal : animals)
    animal->GetReadyForStoryTime(emptyAction, [stillBusy, begin] {
      --*stillBusy;
      if (*stillBusy == 0) begin();
    });
}

// Sets all creatures to `AI` before the first `EndStoryTime`, which moves a creature away if another one in the state `Manual`
// stands at its place.
void StoryTimeManager::ReleaseCast(const std::vector<Ref<Animal>>& animals) {
  for (auto& animal : animals) AddOnce(cast, animal);
  for (auto& animal : cast)
    if (const auto grown = animal.as<GrownAnimal>()) grown->ChangeBehaviourState(GrownAnimal::ANIMAL_BEHAVIOUR_STATE::AI);
  for (auto& animal : std::exchange(cast, {})) {
    if (!animal) continue;
    animal->HideBubble(true);  // a skipped story leaves its line in there; the creature may say something of its own next
    animal->EndStoryTime();
  }
}

// ---- The end

void StoryTimeManager::EndStoryTime(const std::vector<Ref<Animal>>& animals) {
  if (!isStoryTimePlaying) return;
  std::vector<std::string> keys;
  for (auto& animal : animals)
    if (animal) keys.push_back(animal->GetAnimalKey());
  Trace("Ending StoryTime. Animals: " + Join(keys, ", "));
  Screen::setStaysAwake(false);
  Time::setScale(1);
  auto& camera = *CameraController::Instance;
  camera.SwapToStandardCam(true);
  camera.RevertSTFollowCamTransposer();
  camera.InvalidateConfinerCaches();
  EnableLetterBox(false);
  SoundManager::Instance->SetMixerVolumeStoryTime(1, true);

  // The story's room opens before `ReleaseCast`, so that creatures may stay in it. `OnRoomUnlock` is only raised when the story
  // counts as finished.
  if (RoomUnlockManager::Instance) RoomUnlockManager::Instance->OpenRoomsOf(currentStoryTimePlayingName);
  isStoryTimePlaying = false;
  ClearStage();
  ReleaseCast(animals);
  GiveHouseBack();
  const auto story = currentStoryTimePlaying;
  SetStoryTimeAsFinished(currentStoryTimePlayingName, false);
  HangUpTheRest();
  destroy(currentStoryTimeObject);
  HintManager::Instance->ShowAllHints();
  UIManager::Instance->ShowUI(true, false);
  ConsumePayments(*story);
  SavedData::Save();  // saves at once, so that the story's rewards are not lost if the game crashes
}

void StoryTimeManager::EndSoon() {
  after(kLongestSkip, [this, story = currentStoryTimeObject] {
    if (isStoryTimePlaying && story && story == currentStoryTimeObject) EndWhatHangs("was skipped and did not end");
  });
}

// Ends a story that leaves its cover closed for too long: the pause button does not work behind the cover, so the player could
// not skip the story.
Routine StoryTimeManager::WatchTheDark() {
  const auto story = currentStoryTimeObject;
  for (float dark = 0; isStoryTimePlaying && story && story == currentStoryTimeObject; co_await nextFrame()) {
    dark = SceneTransitionManager::Instance->State() == TransitionState::AnimateOutDone ? dark + Time::delta() : 0;
    if (dark > kLongestDark) EndWhatHangs("left its player in the dark");
  }
}

void StoryTimeManager::EndWhatHangs(const std::string& complaint) {
  Log::error("The story " + currentStoryTimePlayingName + " " + complaint);
  // The story's graph may have locked things of the house, and no longer gets to the node that unlocks them.
  for (auto& use : findAll<ObjectOfInterest>(Inactive::Include)) use->UnlockAction({});
  EndStoryTime({});
  auto& cover = *SceneTransitionManager::Instance;
  if (cover.State() != TransitionState::AnimateInDone) cover.AnimateTransition(false);
}

void StoryTimeManager::GiveHouseBack() {
  for (auto& box : std::exchange(hiddenBoxes, {}))
    if (box) box->setActive(true);
  // `ClearHouse` has hidden the bubbles of hungry babies, so these babies have to ask for food again.
  for (auto& baby : All<BabyAnimal>(Stage::Baby))
    if (baby->state == BabyAnimal::State::AskingForFood) baby->state = BabyAnimal::State::Idle;
  for (auto& egg : All<Egg>(Stage::Egg)) egg->SetShowTimer();
  TouchControls::Instance->EnableTouches(true);
  TouchControls::Instance->ToggleCameraDrag(true);
}

void StoryTimeManager::SetStoryTimeAsFinished(const std::string& stKey, bool giveStickerImmediately) {
  const auto story = manager->GetStoryTime(stKey);
  if (!story) return;
  dataContainer->SetValue(ParseStoryNumberFromKey(stKey) - 1, kFinished);
  for (auto& reward : story->reward) {
    if (reward.currency.name.empty()) continue;
    const auto from = HouseFloor::GetRandomPosFromPoint(story->rewardPos);
    const auto thrown = HouseFloor::CalculateVelocityTowardsPoint(from, story->rewardPos);
    const auto dropped = HouseCollectables::Instance->SpawnCollectableReward(from, reward.currency.name, 1, true, thrown, false, "", true, true);
    if (dropped) dropped->StartDropAnimation();
  }
  if (giveStickerImmediately) {
    if (const auto& book = StickerBookPopUp::Instance) {
      book->ChangeStickerState(ItemManager::Instance->GetStickerParameter(UnlockRequirement::StoryTime, stKey), StickerState::Collected);
      book->SaveStickerData();
    }
  } else if (const auto box = ItemManager::Instance->SpawnStickerBox(story->rewardPos + glm::vec3(0, 1, 0), UnlockRequirement::StoryTime, stKey)) {
    box->StartDropAnimation();
  } else {
    Log::warning("Could not spawn Sticker Box after ST " + stKey + ".");
  }
  SetStoryTimeAsInactive(stKey);
  FinishStoryTime(stKey);
}

// ---- The bars above and below the picture

void StoryTimeManager::EnableLetterBox(bool state, Action onComplete) {
  activeCoroutine.stop();
  activeCoroutine = start(FadeLetterBox(state, std::move(onComplete)));
}

Routine StoryTimeManager::FadeLetterBox(bool state, Action onComplete) {
  constexpr glm::vec4 kStep{0, 0, 0, 0.03f};  // per frame
  const auto& canvas = *CanvasReferences::Instance;
  const auto bars = {canvas.letterboxTop, canvas.letterboxBot};
  const auto isUnderWay = [&] {
    return std::any_of(bars.begin(), bars.end(), [&](auto& bar) { return state ? bar->colour().a < 1 : bar->colour().a > 0; });
  };
  while (isUnderWay()) {
    for (auto& bar : bars) bar->setColour(bar->colour() + (state ? kStep : -kStep));
    co_await nextFrame();
  }
  if (onComplete) onComplete();
}

// ---- What a story costs besides its star

void StoryTimeManager::AddStoryTimeToPreloader(const std::string& stKey, LoadPriority priority) {
  const auto story = manager ? manager->GetStoryTime(stKey) : Ref<StoryTimeScriptableObject>();
  if (story) storyTimePrefabs->Add(stKey, std::make_shared<PreloadableStoryTime>(story->flowGraphName), priority);
}

bool StoryTimeManager::AddDrawing(int id) {
  if (Contains(drawingIds, id)) return false;
  drawingIds.push_back(id);
  return true;
}

// A price that is a single word instead of a number counts as a drawing, too.
int StoryTimeManager::GetRequiredDrawingsAmount(const std::string& stKey) const {
  const auto story = manager ? manager->GetStoryTime(stKey) : Ref<StoryTimeScriptableObject>();
  if (!story) return 0;
  return static_cast<int>(std::count_if(story->price.begin(), story->price.end(), [](auto& price) {
    if (price.type != StoryTimePriceRequirementType::CraftedItem) return false;
    const auto fields = Split(price.value, '|');
    const auto type = NumberText::tryParse<int>(fields[0]);
    return type ? *type == static_cast<int>(ItemType::Drawing) : fields.size() == 1;
  }));
}

std::optional<int> StoryTimeManager::GivenDrawing(int index) const {
  return index >= 0 && index < static_cast<int>(drawingIds.size()) ? std::optional(drawingIds[static_cast<std::size_t>(index)]) : std::nullopt;
}

Ref<SceneObject> StoryTimeManager::InstantiateFakePicture(glm::vec3 position, glm::vec3 rotation, int index) {
  auto& items = *CraftedItemsManager::Instance;
  const auto given = GivenDrawing(index);
  const auto drawing = given ? items.GetCraftedItem(*given) : nullptr;
  const auto picture = (drawing ? drawing : items.GetCraftedItem(items.CreateDefaultDrawing()))->CreateItemImageObject();
  picture->transform->setPosition(position);
  picture->transform->setRotation(glm::quat(glm::radians(rotation)));
  AddSpawnedObjectToCreateObjectsList(picture);
  return picture;
}

void StoryTimeManager::AddDrawingToSlot(int drawingIndex, int slotIndex) {
  const auto& frames = HouseDrawingsController::Instance;
  if (!frames) return;
  const auto given = GivenDrawing(drawingIndex);
  if (!given) return frames->LockSlot(slotIndex, false);
  frames->AddDrawingToSlot(slotIndex, *given, false, true, false, [this, slotIndex, drawing = *given](bool hangs) {
    if (!hangs) stillToHang[slotIndex] = drawing;
  });
}

void StoryTimeManager::HangUpTheRest() {
  for (auto& [frame, drawing] : std::exchange(stillToHang, {}))
    if (const auto& frames = HouseDrawingsController::Instance) frames->AddDrawingToSlot(frame, drawing, false, true, false, {});
}

// `drawingIds` has the order of the crafted items in the story's price, so that both lists belong together by position.
void StoryTimeManager::ConsumePayments(const StoryTimeScriptableObject& story) {
  std::size_t next = 0;
  for (auto& entry : story.price) {
    if (entry.type != StoryTimePriceRequirementType::CraftedItem) continue;
    const auto place = next++;
    const auto price = place < drawingIds.size() && CraftedItemsManager::Instance ? CraftedItemPrice::Parse(entry.value) : std::nullopt;
    if (!price) continue;
    auto& items = *CraftedItemsManager::Instance;
    if (price->consumed)
      items.DeleteCraftedItem(drawingIds[place]);
    else if (const auto hat = std::dynamic_pointer_cast<CraftedHat>(items.GetCraftedItem(price->type, drawingIds[place])))
      hat->animalKey.clear();
  }
}

}  // namespace nibbets
