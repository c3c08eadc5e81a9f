/*
 * Keeps the list of hints in the house, each paired with an optional marker, and leads a tapped
 * story hint through to the start of its story. Setting up waits in turn for the stories, the
 * house and, for a new player, the first rewards; only then are story hints made and the events
 * subscribed. Camera updates place the markers. A story opens in a chain of delayed steps, from
 * `OpenStoryInstantly` through `UnlockStory` and `OpenStoryBox` to `PayForStory`, and each step
 * looks the hint up again by its key.
 */
#include "game/progression/hints/HintManager.h"

#include <algorithm>

#include "engine/skeleton/SkeletonRenderer.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/CanvasSafeArea.h"
#include "game/house/HouseController.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/house/things/ItemManager.h"
#include "game/house/windows/HouseUI.h"
#include "game/house/windows/ItemPurchasePopUp.h"
#include "game/progression/TutorialManager.h"
#include "game/progression/boxes/HatchableBox.h"
#include "game/progression/hints/ClickableUIHint.h"
#include "game/story/CraftedItemPrice.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

// The first number is w, so this is the rotation that turns nothing.
constexpr glm::quat kUpright{1, 0, 0, 0};
constexpr float kStoryHintTimeOut = 20;
constexpr float kLockTime = 0.5f;                      // seconds in which the lock drops
constexpr float kBurstTime = 3, kEmptyBoxTime = 1.5f;  // seconds until the particles and the open box are removed
constexpr glm::vec3 kBurstPlace{0, 0.6f, 0};
constexpr float kMarkerInset = 0.5f;  // distance of a marker from the edge of the picture, and from the camera's near plane
// Markers on the same edge that are closer together than this count as overlapping.
constexpr float kMarkerHeight = 1.15f;

void ReceiveInterfaceHits(bool receive) {
  const auto& references = CanvasReferences::Instance;
  if (references && references->graphicRaycaster) references->graphicRaycaster->receivesHits = receive;
}

}  // namespace

// ---- Beginning

void HintManager::onCreated() {
  if (!Instance.claim(this)) return;
  // The story manager may be created before or after this component. If it is already there, its
  // load event may have passed, so the next step is called directly.
  if (StoryTimeManager::Instance) return StoriesLoaded();
  StoryTimeManager::OnStoryTimeManagerLoad.add(this, &HintManager::StoriesLoaded);
}

void HintManager::StoriesLoaded() {
  StoryTimeManager::OnStoryTimeManagerLoad.remove(this, &HintManager::StoriesLoaded);
  if (HouseController::Instance) return HouseLoaded();
  HouseController::OnHouseControllerLoad.add(this, &HintManager::HouseLoaded);
}

// A new player gets the first hints after picking up the rewards of the first egg.
void HintManager::HouseLoaded() {
  HouseController::OnHouseControllerLoad.remove(this, &HintManager::HouseLoaded);
  if (!HouseCreatures::IsFirstTimePlaying()) return SetUp();
  HouseCollectables::OnIntroCurrencyPickedUp.add(this, &HintManager::IntroCurrencyPickedUp);
}

void HintManager::IntroCurrencyPickedUp() {
  HouseCollectables::OnIntroCurrencyPickedUp.remove(this, &HintManager::IntroCurrencyPickedUp);
  after(1, [this] { SetUp(); });
}

void HintManager::SetUp() {
  ShowAllHints();
  // Stories offered before get their hints back without a limit, and new ones only fill the room
  // that is left. If there is room for 3 and 4 were shown before, all 4 return and no new one is
  // added.
  StoryTimeManager::Keys shown, notShown;
  StoryTimeManager::Instance->GetShownAndNotShownStoryTimes(shown, notShown);
  for (auto& key : shown) CreateStoryHint(key);
  for (auto& key : notShown)
    if (HasRoomForStory()) CreateStoryHint(key);

  StoryTimeManager::OnStoryTimeUnlocked.add(this, &HintManager::TopUpStoryHints);
  StoryTimeManager::OnStoryTimeLocked.add(this, &HintManager::OnStoryTimeLocked);
  CameraController::OnCameraUpdate.add(this, &HintManager::UpdateMarkerPositions);
  OnHintManagerLoad();
}

// ---- All hints. Showing or hiding one may add or remove others, so the loops below run over a copy of the list.

void HintManager::ShowAllHints() {
  // Set before the loop, so that a hint added while the others are being shown is not hidden by
  // `AddHintToList`.
  canShowHints = true;
  const auto hints = activeHints;
  for (auto& [hint, marker] : hints) {
    if (hint) hint->Show();
    // This may also turn on the marker of a hint in plain sight; the next `UpdateMarkerPositions`
    // decides again.
    if (hint && marker) marker->setActive(true);
  }
}

void HintManager::HideAllHints() {
  // While this is false `UpdateMarkerPositions` returns early, so a camera movement does not bring
  // the markers back.
  canShowHints = false;
  const auto hints = activeHints;
  for (auto& [hint, marker] : hints) {
    if (hint) hint->Hide();
    if (marker) marker->setActive(false);
  }
}

// A hint added while hints are switched off joins the list hidden, and `ShowAllHints` shows it
// later. The marker may be none.
void HintManager::AddHintToList(Ref<SceneObject> marker, Ref<PressableHint> hint) {
  if (marker) marker->transform->setParent(markerParent);
  activeHints.push_back({hint, marker});
  if (canShowHints) return;
  hint->Hide();
  if (marker) marker->setActive(false);
}

void HintManager::RemoveHint(Ref<PressableHint> hint) {
  const auto found = std::find_if(activeHints.begin(), activeHints.end(), [&](auto& entry) { return entry.hint == hint; });
  // An empty reference is refused, but one whose hint has been destroyed still has an id and
  // passes this test.
  if (!hint.id() || found == activeHints.end()) return;
  // Both values are read before the entry is erased and the hint destroyed, since `found` is
  // invalid afterwards.
  const auto marker = found->marker;
  const bool offeredStory = static_cast<bool>(hint.as<StorytimeHint>());
  activeHints.erase(found);
  if (marker) destroy(marker);
  if (hint) destroy(Ref<SceneObject>(hint->object));
  // Only story hints count towards the limit, so only their removal makes room. The entry is
  // already erased here, so `HasRoomForStory` sees the free place.
  if (offeredStory) TopUpStoryHints();
}

Ref<SceneObject> HintManager::MakeMarker(Ref<SceneObject> prefab, const std::string& name, glm::vec3 scrollToPos) const {
  const auto marker = prefab ? instantiate(prefab, markerParent) : Ref<SceneObject>();
  if (!marker) return marker;
  marker->name = name + " hint marker";
  // The prefab must carry a `ClickableUIHint`. It gets a fixed position, so a tap scrolls to where
  // the hint was made.
  marker->get<ClickableUIHint>()->Init(scrollToPos);
  marker->setActive(false);  // `UpdateMarkerPositions` shows the marker while its hint is out of sight
  return marker;
}

Ref<ItemHint> HintManager::ShowItemHint(glm::vec3 position, Ref<HatchableBox> box, PressableHint::Interaction onHintPress) {
  const auto made = itemHintPrefab ? instantiate(itemHintPrefab, position, kUpright, transform) : Ref<SceneObject>();
  if (!made) return {};
  made->name = box->object->name + " hint";
  const auto hint = made->get<ItemHint>();
  AddHintToList(MakeMarker(itemHintMarkerPrefab, box->object->name, position), hint);
  hint->Init(std::move(onHintPress), box);
  return hint;
}

// ---- Markers at the edges of the picture

// Only the nearest box out of sight gets a marker at each edge of the picture: small children need only one, and it leads them on
// to the other boxes.
bool HintManager::IsBehindAnotherBox(const Ref<ItemHint>& hint, float view, float half) const {
  // A hint that is not an `ItemHint` arrives here as none and gets a way of 0. The product below
  // is then never positive, so story hints keep their markers whatever boxes there are.
  const float way = hint ? hint->GetPosition().x - view : 0;
  return std::any_of(activeHints.begin(), activeHints.end(), [&](auto& entry) {
    const auto other = entry.hint.template as<ItemHint>();
    if (!other || !other->IsShown || other == hint) return false;
    const float otherWay = other->GetPosition().x - view;
    const bool isOutOfSight = std::abs(otherWay) - other->GetHintSize() > half;
    // A positive product means the same side. With the view at 0, boxes out of sight at 8 and 12
    // leave a marker only for 8, while boxes at -8 and 12 keep both. Two boxes equally far away do
    // not hide each other.
    return isOutOfSight && otherWay * way > 0 && std::abs(otherWay) < std::abs(way);
  });
}

void HintManager::UpdateMarkerPositions() {
  if (activeHints.empty() || !canShowHints) return;
  const auto camera = Camera::main();
  const auto view = camera->transform->position();
  const float half =
      CanvasSafeArea::Instance ? CanvasSafeArea::Instance->GetCameraExtentsWithSafeArea(camera).x : CameraExtentions::Extents(camera).x;

  std::vector<glm::vec2> taken;  // places of the markers that are already set
  for (auto& [hint, marker] : activeHints) {
    if (!marker) continue;
    // A hidden or destroyed hint is treated as lying in the middle of the view, which switches its
    // marker off below.
    const auto place = hint && hint->IsShown ? hint->GetPosition() : view;
    const bool isRight = place.x > view.x;
    // The hint's size is taken off, so a hint that still reaches into the picture counts as seen.
    // With a half width of 5 and a size of 1.3, a distance of 6.2 gives 4.9 and no marker, and 6.4
    // gives 5.1 and a marker.
    const bool isOutOfSight = std::abs(place.x - view.x) - (hint ? hint->GetHintSize() : 0) > half;
    const bool isSeen = isOutOfSight && !IsBehindAnotherBox(hint.as<ItemHint>(), view.x, half);
    marker->setActive(isSeen);
    if (!isSeen) continue;
    // The two numbers are the lowest and highest place for a marker. Without `HouseUI` both equal
    // the hint's own height, so the clamp leaves it as it is.
    const auto room = HouseUI::Instance ? HouseUI::Instance->GetPadding(isRight) : glm::vec2(place.y);
    const float edge = half - kMarkerInset;
    // `std::max` keeps the upper bound from falling below the lower one, for which the result of a
    // clamp is undefined.
    glm::vec2 spot(isRight ? edge : -edge, glm::clamp(place.y, room.x, std::max(room.x, room.y)));
    // Comparing x exactly works because a marker stands at either `edge` or `-edge`.
    const auto isHidden = [&](glm::vec2 other) { return other.x == spot.x && std::abs(other.y - spot.y) < kMarkerHeight; };
    // Moves up one marker height at a time until the spot is free, and turns downwards for good
    // once the next marker's upper half would pass the top. With a top of 3, a marker at 0 moves
    // to 1.15, as 0 + 1.725 fits; one at 2 would reach 3.725 and so moves down to 0.85. Hints
    // earlier in the list keep their places.
    for (float step = kMarkerHeight; std::any_of(taken.begin(), taken.end(), isHidden); spot.y += step)
      if (spot.y + 1.5f * kMarkerHeight > room.y) step = -kMarkerHeight;
    taken.push_back(spot);
    // `spot.x` is relative to the camera, but `spot.y` is already a height in the world. The depth
    // lies just beyond the near plane, because anything nearer would be cut off.
    marker->transform->setPosition({view.x + spot.x, spot.y, view.z + camera->nearPlane + kMarkerInset});
    // The negative x mirrors the marker at the right edge.
    marker->transform->setLocalScale({isRight ? -1 : 1, 1, 1});
  }
}

// ---- Which stories are offered

int HintManager::MostNewHints() const {
  // Without a room manager the count is 0, which the clamp raises to the minimum.
  const int rooms = RoomUnlockManager::Instance ? RoomUnlockManager::Instance->RoomCount : 0;
  return std::clamp(rooms, NEW_HINT_MIN_AMOUNT, NEW_HINT_MAX_AMOUNT);
}

// Returns none if the story has no hint. The steps of opening a story rely on this, since the hint
// may vanish between them.
Ref<StorytimeHint> HintManager::GetStoryHint(const std::string& stKey) const {
  for (auto& entry : activeHints)
    if (const auto hint = entry.hint.as<StorytimeHint>(); hint && hint->StKey == stKey) return hint;
  return {};
}

bool HintManager::HasRoomForStory() const {
  // Hints that are hidden for now are counted too, because they are still in the list.
  const auto offered =
      std::count_if(activeHints.begin(), activeHints.end(), [](auto& entry) { return static_cast<bool>(entry.hint.template as<StorytimeHint>()); });
  return offered < MostNewHints();
}

// Offers a story by putting its hint into the house. Returns false if the story already has a hint, or cannot have one.
bool HintManager::CreateStoryHint(const std::string& stKey) {
  const auto& stories = StoryTimeManager::Instance;
  const auto story = stories->manager->GetStoryTime(stKey);
  const bool isFirst = TutorialManager::Instance && TutorialManager::Instance->TutorialStoryTime(stKey);
  const auto& prefab = isFirst ? tutorialHintPrefab : storyTimeHintPrefab;
  if (GetStoryHint(stKey) || !story || !prefab) return false;
  // Called only after the tests above, so a story that is refused is not reported as shown.
  stories->StoryTimeGotShown(stKey);

  const auto made = instantiate(prefab, story->hintPos, kUpright, transform);
  made->name = stKey + " hint";
  const auto hint = made->get<StorytimeHint>();
  // The key is set before the hint joins the list, because `GetStoryHint` finds hints by it.
  hint->StKey = stKey;
  AddHintToList(MakeMarker(hintMarkerPrefab, stKey, story->hintPos), hint);
  // The key is captured by value, since the handler outlives the reference passed in.
  hint->Init([this, stKey](const PressableHint::Completed& completed) { OnStoryHintPressed(stKey, completed); }, kStoryHintTimeOut, stKey);
  return true;
}

void HintManager::OnStoryTimeLocked(const std::string& stKey) {
  const auto hint = GetStoryHint(stKey);
  if (!hint) return;
  Log::info("Deactivating StoryTime " + stKey);
  RemoveHint(hint);
}

// Brings back the hints of stories that were offered before. If there are none, offers one new story.
void HintManager::TopUpStoryHints() {
  if (!StoryTimeManager::Instance || !HasRoomForStory()) return;
  StoryTimeManager::Keys shown, notShown;
  StoryTimeManager::Instance->GetShownAndNotShownStoryTimes(shown, notShown);
  bool cameBack = false;
  for (auto& key : shown)
    if (HasRoomForStory()) cameBack |= CreateStoryHint(key);
  if (!cameBack && !notShown.empty()) CreateStoryHint(notShown.front());
}

void HintManager::OnStoryHintPressed(const std::string& stKey, const PressableHint::Completed& completed) {
  const auto story = StoryTimeManager::Instance->manager->GetStoryTime(stKey);
  // This only checks that one star can be paid. It is taken at the end, in `PayForStory`.
  if (CurrencyManager::Instance->GetCurrencyAmount(HouseCollectables::Instance->rewardCurrency.name) >= 1) {
    OpenStoryInstantly(stKey, story);
    return completed(true);
  }
  // Every way out of this method answers `completed`, at once or when the window closes, so that
  // the hint learns the outcome.
  if (!ItemPurchasePopUp::Instance) return completed(false);
  const auto hint = GetStoryHint(stKey);
  ItemPurchasePopUp::Instance->Open(hint ? hint->GetStarPosition()->position() : story->hintPos, {}, {}, stKey, [stKey, completed](bool bought) {
    if (bought) StoryTimeManager::Instance->StartStoryTimeAnimated(stKey, {});
    completed(bought);
  });
}

// ---- Opening a story. All touches are disabled until the story has begun, so no step may wait for an object that can be destroyed.

void HintManager::OpenStoryInstantly(const std::string& stKey, Ref<StoryTimeScriptableObject> story) {
  const auto& stories = StoryTimeManager::Instance;
  if (!story) story = stories->manager->GetStoryTime(stKey);
  // These tests come before anything is switched off, so a refused call leaves touches and
  // interface as they were.
  if (!story || StoryTimeManager::IsPlayingOrStarting() || ItemManager::Instance->isOpeningItem) return;
  stories->isStoryTimeStarting = true;
  TouchControls::Instance->EnableTouches(false);
  // `PayForStory` switches this on again, so each step in between has to lead on to it, even if
  // the hint or a prefab is absent.
  ReceiveInterfaceHits(false);
  TutorialManager::Tell(&TutorialManager::HideClickStoryHint);

  const auto hint = GetStoryHint(stKey);
  if (hint) hint->DisableCollider();
  const auto& ui = HouseUI::Instance;
  // The callbacks carry the key and the story but not the hint, which may be destroyed while the
  // icon flies.
  ui->VisualItemMove(
      HouseCollectables::Instance->rewardCurrency.Icon(), ui->GetCurrencyPos()->transform->position(),
      hint ? hint->GetStarPosition()->position() : story->hintPos, glm::vec3(1), [this, stKey, story] { UnlockStory(stKey, story); },
      [this] { SoundManager::Play(&starGoesIntoLockSound); });
}

void HintManager::UnlockStory(const std::string& stKey, Ref<StoryTimeScriptableObject> story) {
  if (const auto hint = GetStoryHint(stKey)) hint->RemoveLock(kLockTime);
  // The same time is given to the lock and to this delay, so the box opens when the lock has
  // dropped. The delay also runs if there is no hint.
  after(kLockTime, [this, stKey, story] { OpenStoryBox(stKey, story); });
}

void HintManager::OpenStoryBox(const std::string& stKey, Ref<StoryTimeScriptableObject> story) {
  // The hint is only hidden, so it stays in the list and still takes up one of the places for
  // stories.
  if (const auto hint = GetStoryHint(stKey)) hint->Hide();
  SoundManager::Play(story->hintPos, &storyBoxOpenSound);
  if (StoryBoxParticlePrefab) destroy(instantiate(StoryBoxParticlePrefab, story->hintPos + kBurstPlace, kUpright), kBurstTime);

  const auto box = StoryBoxPrefab ? instantiate(StoryBoxPrefab, story->hintPos, kUpright) : Ref<SceneObject>();
  const auto puppet = box ? box->get<SkeletonRenderer>() : Ref<SkeletonRenderer>();
  const auto opening = puppet ? puppet->state()->set(0, "click", false) : Ref<TrackEntry>();
  // If the prefab, its skeleton or the animation is absent, the delay is 0 and the story still
  // goes on.
  after(opening ? opening->length() : 0, [this, stKey, story, box] {
    PayForStory(stKey, story);
    if (box) destroy(box, kEmptyBoxTime);
  });
}

namespace {

// The first entry that asks for a crafted drawing decides. If none does, an empty price is
// returned.
CraftedItemPrice PriceInDrawings(const StoryTimeScriptableObject& story) {
  for (auto& entry : story.price) {
    const auto price = CraftedItemPrice::Guess(entry.value);
    if (entry.type == StoryTimePriceRequirementType::CraftedItem && price.type == ItemType::Drawing) return price;
  }
  return {};
}

// Chooses one of the player's drawings that fits the story's price. A player without one gets a default drawing.
int DrawingFor(const StoryTimeScriptableObject& story) {
  auto drawings = PriceInDrawings(story).Offers();
  // A drawing without a picture is struck from the list before the next draw. The list shrinks
  // each time, so the loop ends even if no drawing has a picture.
  while (!drawings.empty()) {
    const auto drawing = Random::choice(drawings);
    if (drawing->GetItemSprite()) return drawing->itemID;
    std::erase(drawings, drawing);
  }
  return CraftedItemsManager::Instance->CreateDefaultDrawing();
}

}  // namespace

void HintManager::PayForStory(const std::string& stKey, Ref<StoryTimeScriptableObject> story) {
  auto& stories = *StoryTimeManager::Instance;
  // Drawings left from an earlier story must be gone before the new one is added.
  stories.ClearDrawingsList();
  if (CraftedItemsManager::Instance && stories.GetRequiredDrawingsAmount(stKey) > 0) stories.AddDrawing(DrawingFor(*story));
  const auto& key = HouseCollectables::Instance->rewardCurrency.name;
  // Takes the one star that `OnStoryHintPressed` checked for.
  CurrencyManager::Instance->ChangeCurrency(key, -1, false);
  CurrencyManager::Instance->SetLostCurrencyString(key + ";");
  ReceiveInterfaceHits(true);
  // Comes last, so that the drawing is chosen and the star paid before the story begins.
  stories.InitStoryTime(stKey, story, false);
}

void HintManager::describe(Type<HintManager>& type) {
  using Self = HintManager;
  type.field("storyTimeHintPrefab", &Self::storyTimeHintPrefab).field("tutorialHintPrefab", &Self::tutorialHintPrefab);
  type.field("hintMarkerPrefab", &Self::hintMarkerPrefab).field("itemHintPrefab", &Self::itemHintPrefab);
  type.field("itemHintMarkerPrefab", &Self::itemHintMarkerPrefab).field("StoryBoxPrefab", &Self::StoryBoxPrefab);
  type.field("StoryBoxParticlePrefab", &Self::StoryBoxParticlePrefab).field("buyableParticlesPrefab", &Self::buyableParticlesPrefab);
  type.field("starGoesIntoLockSound", &Self::starGoesIntoLockSound).field("storyBoxOpenSound", &Self::storyBoxOpenSound);
  type.field("markerParent", &Self::markerParent);
}

}  // namespace nibbets
