/*
 * Hangs drawings into one frame on a wall, shows or hides the frame, and answers touches on it.
 * Two links have to agree: `craftedItemID` in the slot's data names the drawing, and the drawing's
 * `houseSpot` names the slot. AddDrawing sets both after freeing whatever was linked before, and
 * RemoveDrawing undoes both. A missing sprite means that the frame is hidden, which onFrame uses
 * to retry frames that were out of reach and to switch off touches. Init has to come first, as it
 * supplies the slot's number and data.
 */
#include "game/creative/frames/DrawingSlot.h"

#include <cmath>

#include "engine/draw/Camera.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/camera/CameraController.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/creative/CraftedItemsManager.h"
#include "game/creative/frames/HouseDrawingsController.h"
#include "game/house/HouseAreas.h"
#include "game/house/rooms/RoomUnlockManager.h"

namespace nibbets {
namespace {

constexpr glm::vec3 kTouchArea{2.5f, 2.5f, 0.2f};

}  // namespace

void DrawingSlot::onCreated() {
  // Holds until a drawing is hung up; from then on FitTo decides the scale at rest.
  currentMaxScale = glm::vec3(ScaleMax);
  if (!drawingCollider) drawingCollider = object->get<BoxCollider3D>();
}

// Hangs up the saved drawing. A drawing that is gone or no longer fits is removed from the save; one whose room is still
// closed stays there, but is not shown.
void DrawingSlot::Init(int index, const DrawingSlotData& saved) {
  slotID = index;
  // These fields have to be filled before the calls below, which check the lock and compare the
  // format.
  data->isLocked = saved.isLocked;
  data->templateType = saved.templateType;
  data->canBeInteractedByUser = saved.canBeInteractedByUser;
  noTransparencyColor = withTransparencyColor = spriteRend->colour();
  noTransparencyColor.a = 1;
  withTransparencyColor.a = 0.5f;

  const auto drawing = FittingDrawing(saved.craftedItemID);
  // A drawing that already has a spot was claimed by another frame, so of two frames saved with
  // the same drawing the first one keeps it.
  if (!drawing || drawing->houseSpot != CraftedDrawing::FREE) return RemoveDrawing(true);
  // Without a camera move the answer comes before AddDrawing returns, so capturing local variables
  // by reference works here.
  AddDrawing(saved.craftedItemID, false, false, [&](bool hangs) {
    if (hangs) return;
    // The drawing fits but the frame is locked or out of reach. Both links are kept, so the
    // drawing still counts as taken, and the frame is hidden.
    data->craftedItemID = saved.craftedItemID;
    drawing->houseSpot = slotID;
    Show(nullptr);
  });
}

// ---- What hangs there

bool DrawingSlot::IsReachable() const {
  return RoomUnlockManager::Instance && RoomUnlockManager::Instance->IsRoomUnlocked(UnlockRoom.name) &&
         HouseAreas::Instance->activeAreaConfinerController->CheckPointWithinConfiner(transform->position());
}

// Returns none for a drawing of the wrong format, or one whose picture cannot be read.
DrawingSlot::Drawing DrawingSlot::FittingDrawing(int craftedItemID) const {
  const auto drawing = CraftedItemsManager::Instance->GetCraftedItemDrawing(craftedItemID);
  const bool fits = drawing && static_cast<int>(drawing->drawingTemplate) == data->templateType && drawing->GetItemSprite();
  return fits ? drawing : nullptr;
}

void DrawingSlot::AddDrawing(int craftedItemID, bool isUserInteracting, bool cameraMove, const Answer& OnAddDrawing) {
  constexpr float kFarAway = 8, kScrollTime = 1.5f;
  const auto answer = [OnAddDrawing](bool hangs) {
    if (OnAddDrawing) OnAddDrawing(hangs);
  };
  // A story may fill a frame that the player may not touch, but a locked or unreachable one stays
  // closed to both.
  const bool isOpen = !data->isLocked && (data->canBeInteractedByUser || !isUserInteracting) && IsReachable();
  const auto drawing = isOpen ? FittingDrawing(craftedItemID) : nullptr;
  if (!drawing) return answer(false);
  // The order matters: the other frame is found through the old `houseSpot`, and RemoveDrawing
  // must free the previous drawing before the new links are set. If the same drawing already hangs
  // here, it is freed and linked again.
  const auto hang = [this, drawing, isUserInteracting, answer] {
    TakeFromOtherFrame(*drawing);
    RemoveDrawing(false);
    AddDrawingInternal(drawing, isUserInteracting);
    answer(true);
  };
  const float distance = std::abs(std::abs(transform->position().x) - std::abs(Camera::main()->transform->position().x));
  if (!cameraMove || distance < kFarAway) return hang();
  CameraController::Instance->ScrollTo(Ref<Transform>(transform), hang, kScrollTime);
}

// A story may hang up a drawing that already hangs in another frame: that frame has to be emptied.
void DrawingSlot::TakeFromOtherFrame(const CraftedDrawing& drawing) const {
  const auto other = HouseDrawingsController::Instance->GetSlotByIndex(drawing.houseSpot);
  // Nothing has to be emptied if no slot belongs to the spot, or if it is this very one.
  if (!other || other->slotID == slotID) return;
  other->RemoveDrawing(false);
  // RemoveDrawing does not save, and without this the save would name the drawing in two frames.
  other->SaveSlot();
}

void DrawingSlot::AddDrawingInternal(const Drawing& drawing, bool isUserInteracting) {
  constexpr float kParticlesTime = 1;
  drawing->houseSpot = slotID;
  data->craftedItemID = drawing->itemID;
  Show(drawing->GetItemSprite(), paper);
  // An empty frame near the edge of the view is half transparent, and the drawing must not inherit
  // that.
  spriteRend->setColour(glm::vec4(1));
  FitTo(*drawing);
  drawingCollider->setSize(kTouchArea);
  const auto particles = HouseDrawingsController::Instance->HangUpDrawingParticle;
  if (isUserInteracting && particles) destroy(instantiate(particles, Ref<Transform>(transform)), kParticlesTime);
  SaveSlot();
  if (isUserInteracting) SavedData::Save();  // saved at once, since players often leave right after hanging up a drawing
}

void DrawingSlot::Show(const std::shared_ptr<Sprite>& picture, const std::shared_ptr<Material>& material) {
  // A null picture hides the frame. Callers that pass no material clear it, so only drawings are
  // shown on `paper`.
  spriteRend->sprite = picture;
  spriteRend->setSharedMaterial(material);
}

void DrawingSlot::FitTo(CraftedDrawing& drawing) {
  const float scale = drawing.ShownScale();
  // Touches shrink the frame from this scale and return to it, so it has to change along with the
  // transform.
  currentMaxScale = overrideScale ? overrideScaleVector : glm::vec3(scale);
  transform->setLocalScale(overrideScale ? overrideScaleVector : glm::vec3(scale, scale, 1));
  if (!hintObject) return;
  glm::vec2 hint(drawing.IsLarge() ? 5 : 1.2f);
  // Cancels the scale of the frame: at 0.5 the hint gets 2, and 0.5 * 2 = 1. Neither x nor y of
  // the vector may be 0.
  if (overrideScale) hint = 1.0f / glm::vec2(overrideScaleVector);
  hintObject->transform->setLocalScale({hint, 1});
}

// With `clear`, an empty frame is processed as well, which brings its sprite up to date. Saving is
// left to the caller.
void DrawingSlot::RemoveDrawing(bool clear) {
  if (IsEmpty() && !clear) return;
  if (const auto drawing = CraftedItemsManager::Instance->GetCraftedItemDrawing(data->craftedItemID)) {
    drawing->houseSpot = CraftedDrawing::FREE;
    drawingCollider->setSize(kTouchArea);
  }
  // An empty frame that the player cannot use disappears instead of inviting a tap.
  Show(IsForPlayer() ? defaultSprite : nullptr);
  data->craftedItemID = DrawingSlotData::EMPTY;
}

void DrawingSlot::SaveSlot() { HouseDrawingsController::Instance->SaveDrawingSlot(this); }

// ---- What can be seen

void DrawingSlot::ShowSlot(bool show, bool ignoreDrawing) {
  if (ignoreDrawing && !IsEmpty()) return;
  isWanted = show;
  drawingCollider->setEnabled(show);
  Show(nullptr);
  if (!show || data->isLocked || !IsReachable()) return;
  Show(defaultSprite);
  // Hangs the drawing up anew, which restores its picture, material and scale. If it no longer
  // fits, the empty look set above remains.
  if (!IsEmpty()) AddDrawing(data->craftedItemID, false, false, {});
}

void DrawingSlot::onFrame() {
  // Shows a frame that was out of reach when `ShowSlot` was called, and that the open part of the house includes by now.
  if (isWanted && !spriteRend->sprite && !data->isLocked && IsReachable()) ShowSlot(true, false);
  const float x = Camera::main()->worldToViewport(transform->position()).x;
  // The view runs from 0 to 1, so with bounds of 0.12 a frame takes touches from 0.12 to 0.88.
  const bool spriteFitsScreen = x >= spriteBounds && x <= 1 - spriteBounds;
  if (IsEmpty()) spriteRend->setColour(spriteFitsScreen ? noTransparencyColor : withTransparencyColor);
  drawingCollider->setEnabled(spriteFitsScreen && spriteRend->sprite);
  if (replaced) replaced->setActive(!spriteRend->sprite);
}

// ---- Under a finger

void DrawingSlot::CancelActiveTween(bool resetScale) {
  if (resetScale) transform->setLocalScale(currentMaxScale);
  activeTween.cancel();
}

void DrawingSlot::TweenTo(glm::vec3 scale) {
  constexpr float kTime = 0.15f;
  // Two tweens on the same scale would work against each other, so the running one ends first.
  activeTween.cancel();
  activeTween = tween(object).scaleTo(scale, kTime).ease(Ease::OutBack);
}

void DrawingSlot::OnClickStart(glm::vec3 touchPos) {
  touch.Begin(touchPos);
  if (!IsForPlayer()) return;
  SoundManager::Play(&clickSound);
  // Starts from the full scale even if the last touch is still being animated. At rest scale 1 and
  // a ScaleDownValue of 0.15 the frame shrinks to 0.85.
  CancelActiveTween(true);
  TweenTo(currentMaxScale - ScaleDownValue);
}

void DrawingSlot::OnClickContinue(glm::vec3 touchPos) {
  touch.Continue(touchPos, maxDrag);
  // The finger has moved too far for a tap, so the frame grows back and OnClickEnd will not open
  // the selection.
  if (!touch.IsTap(maxDrag)) TweenTo(currentMaxScale);
}

void DrawingSlot::OnClickEnd(glm::vec3) {
  if (!IsForPlayer()) return;
  TweenTo(currentMaxScale);
  if (touch.IsTap(maxDrag)) HouseDrawingsController::Instance->OpenDrawingSelectionPopUp(slotID, transform->position());
}

void DrawingSlot::OnClickCanceled(glm::vec3) { TweenTo(currentMaxScale); }

// Lists settings only; the state in `data` arrives through Init.
void DrawingSlot::describe(Type<DrawingSlot>& type) {
  using D = DrawingSlot;
  type.field("defaultIsLocked", &D::defaultIsLocked).field("defaultTemplate", &D::defaultTemplate).field("UnlockRoom", &D::UnlockRoom);
  type.field("defaultCanBeInteractedByUser", &D::defaultCanBeInteractedByUser)
      .field("spriteRend", &D::spriteRend)
      .field("defaultSprite", &D::defaultSprite)
      .field("paper", &D::paper);
  type.field("overrideScale", &D::overrideScale).field("overrideScaleVector", &D::overrideScaleVector).field("hintObject", &D::hintObject);
  type.field("drawingCollider", &D::drawingCollider)
      .field("replaced", &D::replaced)
      .field("clickSound", &D::clickSound)
      .field("ScaleDownValue", &D::ScaleDownValue);
  type.field("ScaleMax", &D::ScaleMax).field("maxDrag", &D::maxDrag).field("spriteBounds", &D::spriteBounds);
}

}  // namespace nibbets
