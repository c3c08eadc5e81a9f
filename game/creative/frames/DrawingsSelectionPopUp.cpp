/*
 * Shows a bubble with the player's fitting drawings and passes the chosen one on. Both `Open`
 * calls build a `Target` and meet in `OpenFor`, which shows the bubble or, when nothing fits, goes
 * straight to the painting game. `current` holds the target from then on: the search for drawings,
 * the click on a tile and the text for the painting game all read it, so it must be set before
 * them. The tiles arrive over several frames through `ShowDrawings`.
 */
#include "game/creative/frames/DrawingsSelectionPopUp.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/ui/ScrollView.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/house/HouseCreatures.h"
#include "game/minigames/MinigameManager.h"

namespace nibbets {
namespace {
// Size of a tile. `AddItem` makes the tiles with it and `NewLength` reckons the width from it, so
// the two agree.
constexpr glm::vec2 kTile{220, 228};
}

void DrawingsSelectionPopUp::onStarted() {
  transform->setLocalScale({0, 0, 1});
  object->setActive(false);
}

void DrawingsSelectionPopUp::onEnabled() { TouchControls::Instance->TouchBeganEvent.add(this, &DrawingsSelectionPopUp::OnTouchBegan); }

// The touch controls may already be gone when the scene is taken down, hence the check.
void DrawingsSelectionPopUp::onDisabled() {
  if (TouchControls::Instance) TouchControls::Instance->TouchBeganEvent.remove(this, &DrawingsSelectionPopUp::OnTouchBegan);
}

// ---- What the drawing is for

TemplateType DrawingsSelectionPopUp::Target::Template() const {
  // A story slot decides over a frame. A frame number that is not in the list counts as a picture.
  if (storySlot) return storySlot->ItemData()->drawingTemplate;
  const auto slot = HouseDrawingsController::Instance->GetSlotByIndex(frame);
  return slot ? slot->defaultTemplate : TemplateType::Picture;
}

// Frame 5 with template value 1 gives "5;1". For a story, its key takes the place of the number.
std::string DrawingsSelectionPopUp::Target::Instructions() const {
  return (storySlot ? storyKey : std::to_string(frame)) + ";" + std::to_string(static_cast<int>(Template()));
}

// ---- Opening and closing

void DrawingsSelectionPopUp::Open(const std::string& storyKey, Ref<CraftedItemSlot> slot, glm::vec2 position) {
  Log::info("clicked on story drawing story key: " + storyKey);
  OpenFor({-1, storyKey, slot}, position);
}

void DrawingsSelectionPopUp::Open(int drawingSlotID, glm::vec2 position) {
  Log::info("clicked on drawing slot " + std::to_string(drawingSlotID));
  OpenFor({drawingSlotID, "", {}}, position);
}

void DrawingsSelectionPopUp::OpenFor(const Target& wanted, glm::vec2 position) {
  if ((HouseCreatures::Instance && HouseCreatures::Instance->isNibbetBeingDragged) || transitioning) return;
  // The bubble must shrink first, then this method runs again with all its checks. The target is
  // captured by value, since the caller's temporary is gone by then.
  if (isOpen() || isMoving()) return ShrinkAndOpen([this, wanted, position] { OpenFor(wanted, position); });
  current = wanted;
  TouchControls::Instance->ClearAllTouches();
  const auto drawings = FittingDrawings();
  // No button was pressed in this case, so there is no click sound.
  if (drawings.empty()) return OnPressNewDrawingButton(false);
  object->setActive(true);
  // The list is emptied here because `AddItem` numbers the tiles by its size, starting from 0.
  for (auto& tile : std::exchange(craftedItems, {})) destroy(tile->object);
  // A routine still running would go on adding the drawings of the former target.
  showing.stop();
  showing = start(ShowDrawings(drawings));
  NewLength(drawings.size(), Camera::main()->worldToViewport({position, 0}));
  Grow();
}

void DrawingsSelectionPopUp::Close() {
  if (IsClosable()) Shrink({});
}

void DrawingsSelectionPopUp::OnTouchBegan(Ref<TouchInput> touch) {
  if (IsTapBeside(*touch)) Close();
}

// ---- The drawings

std::vector<DrawingsSelectionPopUp::Drawing> DrawingsSelectionPopUp::FittingDrawings() const {
  std::vector<Drawing> fitting;
  for (auto& item : CraftedItemsManager::Instance->GetAllFreeCraftedItems(ItemType::Drawing, current.Template()))
    fitting.push_back(std::static_pointer_cast<CraftedDrawing>(item));
  return fitting;
}

// Adds the drawings in small steps, so that the bubble opens smoothly: one frame reads a picture from its file, the next makes
// its tile. Drawings that cannot be read are left out.
Routine DrawingsSelectionPopUp::ShowDrawings(std::vector<Drawing> drawings) {
  // The list is taken by value, as the routine runs on after `OpenFor` has returned.
  for (auto& drawing : drawings) {
    co_await nextFrame();
    if (!drawing->GetItemSprite()) continue;
    co_await nextFrame();
    AddItem(drawing);
  }
}

void DrawingsSelectionPopUp::AddItem(const Drawing& drawing) {
  constexpr glm::vec2 kPicture{170, 170};
  constexpr float kTilt = 5;
  const auto tile = instantiate(CurrencyItemTemplate, Ref<Transform>(horizontalLayoutGroup->transform));
  tile->Init(ItemType::Drawing, static_cast<int>(craftedItems.size()), kTile);
  tile->craftedItem = drawing;
  tile->SetCraftedItemSprite(drawing->GetItemSprite());
  tile->itemImage->rect().setSizeDelta(kPicture);
  tile->itemImage->transform->setLocalEuler({0, 0, kTilt});
  tile->object->get<Button>()->onClick.add(this, [this, id = drawing->itemID] { OnClickDrawing(id); });
  craftedItems.push_back(tile);
}

// Makes the bubble wide enough for its drawings, but for three at most; the player scrolls to the others.
void DrawingsSelectionPopUp::NewLength(std::size_t drawings, glm::vec3 viewportPos) {
  // With a button 100 wide, spacing 10 and sides of 20, two drawings need 440 + 120 - 20 = 540.
  // Five would need 1230, but are held to 660 + 150 + 10 = 820.
  constexpr float kShortest = 200, kMostTiles = 3, kMargin = 10;
  constexpr glm::vec2 kOverlap{8, 20};
  const float side = backgroundSide->width(), count = static_cast<float>(drawings);
  const float rest = UiRect::of(newDrawingButton->object)->width() + *horizontalLayoutGroup->spacing * count;
  newDrawingButton->transform->moveToFront();
  background->setWidth(std::clamp(count * kTile.x + rest - side, kShortest, kMostTiles * kTile.x + rest + kMargin));
  itemsHolder->setWidth(background->width() + 2 * side);
  UiRect::of(horizontalLayoutGroup->object)->setAnchoredPosition({0, 0});
  UpdatePosition(viewportPos, kOverlap, false);
}

void DrawingsSelectionPopUp::OnClickDrawing(int itemID) {
  if (current.storySlot) {
    current.storySlot->PopulateSlot(std::to_string(itemID), ItemType::Drawing, current.Template());
    return Close();
  }
  auto& frames = *HouseDrawingsController::Instance;
  // The answer comes through the callback. If the frame refuses, the bubble stays open and silent,
  // so the player can choose again. The frame is not unlocked for this.
  frames.AddDrawingToSlot(current.frame, itemID, true, false, false, [this, &frames](bool hangs) {
    if (!hangs) return;
    SoundManager::Play(&frames.drawingHangSound);
    Close();
  });
}

void DrawingsSelectionPopUp::OnPressNewDrawingButton(bool playSound) {
  if (transitioning) return;
  if (playSound) SoundManager::Play(&newDrawingClickSound);
  // The flag keeps the result of the loading call: if that is false, the button and the bubble go
  // on working.
  transitioning = MinigameManager::Instance->LoadMinigame(Minigame::Drawing, current.Instructions(), false);
}

void DrawingsSelectionPopUp::describe(Type<DrawingsSelectionPopUp>& type) {
  using Self = DrawingsSelectionPopUp;
  type.base<GenericPurchasePopUp>().field("CurrencyItemTemplate", &Self::CurrencyItemTemplate).field("newDrawingButton", &Self::newDrawingButton);
  type.field("horizontalLayoutGroup", &Self::horizontalLayoutGroup).field("newDrawingClickSound", &Self::newDrawingClickSound);
  type.method("OnPressNewDrawingButton", &Self::OnPressNewDrawingButton);
}

}  // namespace nibbets
