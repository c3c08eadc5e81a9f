#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Layouts.h"
#include "game/creative/CraftedDrawing.h"
#include "game/creative/CraftedItemSlot.h"
#include "game/house/windows/GenericPurchasePopUp.h"
#include "game/house/windows/InventoryItemUI.h"

namespace nibbets {

// A bubble beside a frame, or beside a story that asks for a drawing. It offers the player's drawings that fit and hang nowhere,
// and a button to paint a new one. A player without such drawings is taken to the painting game at once.
class DrawingsSelectionPopUp : public GenericPurchasePopUp {
 public:
  Ref<InventoryItemUI> CurrencyItemTemplate;  // of a drawing, with a button
  Ref<Button> newDrawingButton;
  Ref<HorizontalLayout> horizontalLayoutGroup;
  SoundItem newDrawingClickSound;

  // `position` is in world coordinates.
  void Open(const std::string& storyKey, Ref<CraftedItemSlot> slot, glm::vec2 position);
  void Open(int drawingSlotID, glm::vec2 position);
  void Close() override;
  void OnPressNewDrawingButton(bool playSound);

  void onStarted() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<DrawingsSelectionPopUp>& type);

 private:
  using Drawing = std::shared_ptr<CraftedDrawing>;

  // What the drawing is for.
  struct Target {
    int frame = -1;
    std::string storyKey;
    Ref<CraftedItemSlot> storySlot;

    TemplateType Template() const;
    std::string Instructions() const;  // as `DrawingInstructions` reads them in the painting game
  };

  void OpenFor(const Target& wanted, glm::vec2 position);
  std::vector<Drawing> FittingDrawings() const;
  void AddItem(const Drawing& drawing);
  Routine ShowDrawings(std::vector<Drawing> drawings);
  void NewLength(std::size_t drawings, glm::vec3 viewportPos);
  void OnClickDrawing(int itemID);
  void OnTouchBegan(Ref<TouchInput> touch);

  Target current;
  std::vector<Ref<InventoryItemUI>> craftedItems;
  RoutineHandle showing;
  bool transitioning = false;  // true while the player leaves the house to paint
};

}  // namespace nibbets
