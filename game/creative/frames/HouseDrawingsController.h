#pragma once

#include "game/creative/frames/DrawingSlot.h"
#include "game/minigames/Minigame.h"

namespace nibbets {

class DrawingsSelectionPopUp;
enum class MinigameState;

// A frame, and its number in the save.
struct DrawingSlotListItem {
  int slotIndex = 0;
  Ref<DrawingSlot> slot;

  static void describe(Type<DrawingSlotListItem>& type) {
    type.field("slotIndex", &DrawingSlotListItem::slotIndex).field("slot", &DrawingSlotListItem::slot);
  }
};

// Owns the picture frames of the house: remembers what hangs in them, finds one for a new drawing, and puts the empty ones
// away while a story is told.
class HouseDrawingsController : public Component {
 public:
  using Answer = DrawingSlot::Answer;
  static constexpr const char* DrawingSlotsString = "House_Drawing_Slots";
  static inline Single<HouseDrawingsController> Instance;

  std::vector<DrawingSlotListItem> drawingSlots;
  Ref<DrawingsSelectionPopUp> drawingsSelectionPopUp;
  Ref<SceneObject> HangUpDrawingParticle;
  SoundItem drawingHangSound;  // played by the windows through which the player hangs up a drawing

  // `OnAddDrawing` is called once, with false for a frame outside the open part of the house.
  void AddDrawingToSlot(int slotIndex, int drawingId, bool isUserInteracting, bool unlockSlot, bool cameraMove, const Answer& OnAddDrawing);
  void AddDrawingToRandomSlot(int drawingId, const Answer& OnAddDrawing);  // prefers empty frames
  void LockSlot(int slotIndex, bool locked);
  void ShowDrawingSlots(bool show, bool ignoreDrawing);
  void SaveDrawingSlot(Ref<DrawingSlot> slot);
  void SaveDrawingSlots();
  Ref<DrawingSlot> GetSlotByIndex(int index) const;
  void OpenDrawingSelectionPopUp(int drawingSlotID, glm::vec2 position);

  void onStarted() override;
  void onPaused(bool paused) override;
  static void describe(Type<HouseDrawingsController>& type);

 private:
  void TakeSceneDefaults(const DrawingSlotListItem& row);
  bool IsSlotInConfinerBounds(int slotIndex) const;
  bool IsOpen(const DrawingSlotListItem& row) const;
  const DrawingSlotListItem* GetRandomSlot(TemplateType templateType) const;
  void OnStoryTimeStarted() { ShowDrawingSlots(false, true); }
  void ShowIfUnlocked();
  void OnMinigameStateChanged(Minigame minigame, MinigameState state);

  static constexpr float paddingSize = 2;
  std::optional<SaveDataObjectContainer<DrawingSlotData>> drawingSlotsSavedData;
};

}  // namespace nibbets
