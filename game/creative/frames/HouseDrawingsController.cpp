/*
 * Loads the saved frames, brings them in line with the scene and hands each `DrawingSlot` its
 * data. From then on the slots hold the current state, which returns to the save through
 * `SaveDrawingSlot` for one frame or `SaveDrawingSlots` for the whole list. New drawings pass
 * through `AddDrawingToSlot`, which checks that the frame can be reached; the random choice ends
 * there too. Events from the painting game, the rooms and the stories decide when the frames are
 * shown.
 */
#include "game/creative/frames/HouseDrawingsController.h"

#include <algorithm>

#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/DrawingsSelectionPopUp.h"
#include "game/house/HouseAreas.h"
#include "game/house/rooms/RoomUnlockManager.h"
#include "game/minigames/MinigameManager.h"
#include "game/story/StoryTimeManager.h"

namespace nibbets {
namespace {

bool CanDraw() { return MinigameManager::Instance->GetMinigameState(Minigame::Drawing) == MinigameState::Unlocked; }

// Marks all drawings as free, since they still name the frames from the last visit to the house. Afterwards each frame claims
// its saved drawing in `DrawingSlot::Init`.
void ForgetOldPlaces() {
  for (auto& item : CraftedItemsManager::Instance->GetAllCraftedItemsOfType(ItemType::Drawing))
    std::static_pointer_cast<CraftedDrawing>(item)->houseSpot = CraftedDrawing::FREE;
}

// Cuts off a damaged save that has more frames than any house. Otherwise all of it would be read, logged, and written again
// with each drawing that is hung up.
void CutOffNoise() {
  // The limit is 4000 characters and 100 frames, and either one is enough to cut. 250 frames like
  // "5;1;False;True" take only 3749 characters, but are still cut to the first 100.
  constexpr std::size_t kMostFrames = 100, kLongest = 40 * kMostFrames;
  const auto saved = SavedData::GetString(HouseDrawingsController::DrawingSlotsString);
  auto frames = Split(saved.substr(0, kLongest), '|');
  if (saved.size() <= kLongest && frames.size() <= kMostFrames) return;
  Log::error("HouseDrawingsController - the saved frames are " + std::to_string(saved.size()) + " characters long; only the first ones are read");
  // The smaller number is taken so that `resize` can only shorten the list, not fill it up with
  // empty frames.
  frames.resize(std::min(frames.size(), kMostFrames));
  SavedData::SetString(HouseDrawingsController::DrawingSlotsString, Join(frames, "|"));
}

}  // namespace

void HouseDrawingsController::onStarted() {
  // A duplicate stops here, without saved data and without listening to events.
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  // Must run before the container is made, which reads the same key.
  CutOffNoise();
  drawingSlotsSavedData.emplace(DrawingSlotsString, std::make_shared<DrawingSlotData>(), '|', true, true);
  for (auto& row : drawingSlots) TakeSceneDefaults(row);
  drawingSlotsSavedData->Save();
  MinigameManager::OnMinigameStateChanged.add(this, &HouseDrawingsController::OnMinigameStateChanged);
  RoomUnlockManager::OnRoomUnlock.add(this, &HouseDrawingsController::ShowIfUnlocked);
  StoryTimeManager::OnStoryTimeStarted.add(this, &HouseDrawingsController::OnStoryTimeStarted);
  StoryTimeManager::OnStoryTimeFinished.add(this, &HouseDrawingsController::ShowIfUnlocked);
  // Must come before the next loop, or it would wipe out the places that the frames have just
  // claimed.
  ForgetOldPlaces();
  // Each frame starts with a copy, so its changes reach the container only when a save method
  // hands the data back.
  for (auto& row : drawingSlots) row.slot->Init(row.slotIndex, DrawingSlotData(*drawingSlotsSavedData->GetValue(row.slotIndex)));
  ShowDrawingSlots(CanDraw(), false);
}

// Updates a saved frame from the scene, which may be newer than the save. The scene can open a frame, but a frame that is open
// in the save stays open.
void HouseDrawingsController::TakeSceneDefaults(const DrawingSlotListItem& row) {
  // A reference into the container, so the `Save` in `onStarted` writes these changes. The drawing
  // in the frame is left as it was saved.
  auto& saved = *drawingSlotsSavedData->GetValue(row.slotIndex);
  saved.isLocked = saved.isLocked && row.slot->defaultIsLocked;
  saved.templateType = static_cast<int>(row.slot->defaultTemplate);
  saved.canBeInteractedByUser = row.slot->defaultCanBeInteractedByUser;
}

// ---- When the frames can be seen

void HouseDrawingsController::ShowDrawingSlots(bool show, bool ignoreDrawing) {
  for (auto& row : drawingSlots)
    if (row.slot) row.slot->ShowSlot(show, ignoreDrawing);
}

// Serves both a newly opened room and the end of a story. It only ever shows frames; before
// drawing is unlocked it does nothing.
void HouseDrawingsController::ShowIfUnlocked() {
  if (CanDraw()) ShowDrawingSlots(true, false);
}

void HouseDrawingsController::OnMinigameStateChanged(Minigame minigame, MinigameState state) {
  if (minigame == Minigame::Drawing && state == MinigameState::Unlocked) ShowDrawingSlots(true, false);
}

// ---- Hanging drawings

Ref<DrawingSlot> HouseDrawingsController::GetSlotByIndex(int index) const {
  // Rows are found by their saved number, not by their position in the list. A number without a
  // row gives an empty reference.
  const auto row = std::find_if(drawingSlots.begin(), drawingSlots.end(), [&](auto& candidate) { return candidate.slotIndex == index; });
  return row == drawingSlots.end() ? Ref<DrawingSlot>() : row->slot;
}

bool HouseDrawingsController::IsSlotInConfinerBounds(int slotIndex) const {
  const auto slot = GetSlotByIndex(slotIndex);
  return slot && HouseAreas::Instance->activeAreaConfinerController->CheckPointWithinBufferedConfiner(slot->transform->position(), paddingSize);
}

// The room must be unlocked and the frame must lie in the active area, with some padding around
// it. The row needs a slot, since it is used unchecked.
bool HouseDrawingsController::IsOpen(const DrawingSlotListItem& row) const {
  return RoomUnlockManager::Instance->IsRoomUnlocked(row.slot->UnlockRoom.name) && IsSlotInConfinerBounds(row.slotIndex);
}

void HouseDrawingsController::AddDrawingToSlot(int slotIndex, int drawingId, bool isUserInteracting, bool unlockSlot, bool cameraMove,
                                               const Answer& OnAddDrawing) {
  const auto slot = GetSlotByIndex(slotIndex);
  // The slot is tested first because `IsOpen` relies on it.
  if (!slot || !IsOpen({slotIndex, slot})) {
    if (OnAddDrawing) OnAddDrawing(false);
    return;
  }
  // Must come before `AddDrawing`, as a locked frame takes no drawing. After this the frame itself
  // gets the callback.
  if (unlockSlot) slot->GetData()->isLocked = false;
  slot->AddDrawing(drawingId, isUserInteracting, cameraMove, OnAddDrawing);
}

void HouseDrawingsController::AddDrawingToRandomSlot(int drawingId, const Answer& OnAddDrawing) {
  const auto drawing = CraftedItemsManager::Instance->GetCraftedItemDrawing(drawingId);
  const DrawingSlotListItem* chosen = nullptr;
  // Takes the first empty frame in list order that has the drawing's template and is open.
  for (auto& row : drawingSlots)
    if (drawing && !chosen && row.slot->IsEmpty() && row.slot->defaultTemplate == drawing->drawingTemplate && IsOpen(row)) chosen = &row;
  // No empty frame fits, so one that already holds a drawing is picked at random.
  if (drawing && !chosen) chosen = GetRandomSlot(drawing->drawingTemplate);
  // An unknown drawing or no fitting frame leads to number -1, which `AddDrawingToSlot` answers
  // with false. So the caller gets its answer in these cases too.
  AddDrawingToSlot(chosen ? chosen->slotIndex : -1, drawingId, true, false, true, OnAddDrawing);
}

// The result points into `drawingSlots` and holds only as long as that list is not changed.
const DrawingSlotListItem* HouseDrawingsController::GetRandomSlot(TemplateType templateType) const {
  std::vector<const DrawingSlotListItem*> fitting;
  for (auto& row : drawingSlots)
    if (row.slot->defaultTemplate == templateType && IsOpen(row)) fitting.push_back(&row);
  return fitting.empty() ? nullptr : Random::choice(fitting);
}

void HouseDrawingsController::LockSlot(int slotIndex, bool locked) {
  const auto slot = GetSlotByIndex(slotIndex);
  if (!slot) return;
  // The lock is set before `ShowSlot`, because an empty frame is seen only when it is unlocked.
  slot->GetData()->isLocked = locked;
  slot->ShowSlot(true, false);
  slot->SaveSlot();
}

void HouseDrawingsController::OpenDrawingSelectionPopUp(int drawingSlotID, glm::vec2 position) {
  drawingsSelectionPopUp->Open(drawingSlotID, position);
}

// ---- Keeping them

void HouseDrawingsController::SaveDrawingSlot(Ref<DrawingSlot> slot) { drawingSlotsSavedData->SetValue(slot->GetSlotID(), slot->GetData()); }

void HouseDrawingsController::SaveDrawingSlots() {
  for (auto& row : drawingSlots) drawingSlotsSavedData->GetValue(row.slotIndex) = row.slot->GetData();
  drawingSlotsSavedData->Save();
}

void HouseDrawingsController::onPaused(bool paused) {
  // A pause can come before `onStarted`, or reach a duplicate, when there is no container to save
  // into.
  if (paused && drawingSlotsSavedData) SaveDrawingSlots();
}

void HouseDrawingsController::describe(Type<HouseDrawingsController>& type) {
  using Self = HouseDrawingsController;
  type.field("drawingSlots", &Self::drawingSlots).field("drawingsSelectionPopUp", &Self::drawingsSelectionPopUp);
  type.field("HangUpDrawingParticle", &Self::HangUpDrawingParticle).field("drawingHangSound", &Self::drawingHangSound);
  type.order(Hook::Started, 60);  // starts after `HouseController`, which opens the house as far as the player has got
}

}  // namespace nibbets
