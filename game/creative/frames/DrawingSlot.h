#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/Tween.h"
#include "engine/physics/Collider3D.h"
#include "game/backbone/sounds/SoundItem.h"
#include "game/backbone/touches/IClickable.h"
#include "game/backbone/touches/TapOrScroll.h"
#include "game/creative/CraftedDrawing.h"
#include "game/creative/frames/DrawingSlotData.h"
#include "game/house/rooms/RoomUnlockManagerData.h"

namespace nibbets {

// A picture frame on a wall of the house. An empty frame invites the player to hang up a drawing; a tap on a frame offers all
// drawings that fit, also in exchange for the one that hangs there.
class DrawingSlot : public Component, public IClickable {
 public:
  using Answer = std::function<void(bool hangs)>;

  // ---- Settings
  bool defaultIsLocked = false;
  TemplateType defaultTemplate = TemplateType::Picture;
  bool defaultCanBeInteractedByUser = true;
  RoomUnlockReference UnlockRoom;
  Ref<SpriteRenderer> spriteRend;
  std::shared_ptr<Sprite> defaultSprite;  // shown while the frame is empty
  std::shared_ptr<Material> paper;        // makes drawings stand out from a wall that may be as white as they are
  bool overrideScale = false;             // all drawings hang in the size of `overrideScaleVector`
  glm::vec3 overrideScaleVector{1};
  Ref<SceneObject> hintObject;  // keeps its size when a drawing changes the scale of the frame
  Ref<BoxCollider3D> drawingCollider;
  Ref<SceneObject> replaced;  // shown in place of the frame while the frame is hidden
  SoundItem clickSound;
  float ScaleDownValue = 0.15f, ScaleMax = 1;  // under a finger, and at rest
  float maxDrag = 50;                          // pixels that still count as a tap
  float spriteBounds = 0.12f;                  // share of the view at its left and right edge where frames take no touches

  // Hangs up the saved drawing.
  void Init(int index, const DrawingSlotData& saved);
  // `OnAddDrawing` is called once; with `cameraMove` it may come only when the camera has reached the frame.
  void AddDrawing(int craftedItemID, bool isUserInteracting, bool cameraMove, const Answer& OnAddDrawing);
  void RemoveDrawing(bool clear);
  void ShowSlot(bool show, bool ignoreDrawing);
  void SaveSlot();
  void CancelActiveTween(bool resetScale);

  int GetSlotID() const { return slotID; }
  const std::shared_ptr<DrawingSlotData>& GetData() const { return data; }
  bool IsEmpty() const { return data->craftedItemID == DrawingSlotData::EMPTY; }

  void OnClickStart(glm::vec3 touchPos) override;
  void OnClickContinue(glm::vec3 touchPos) override;
  void OnClickEnd(glm::vec3 touchPos) override;
  void OnClickCanceled(glm::vec3 touchPos) override;
  Transform* GetTransform() override { return transform; }
  int GetPriority() override { return 50; }

  void onCreated() override;
  void onFrame() override;
  static void describe(Type<DrawingSlot>& type);

 private:
  using Drawing = std::shared_ptr<CraftedDrawing>;

  bool IsForPlayer() const { return !data->isLocked && data->canBeInteractedByUser; }
  bool IsReachable() const;
  Drawing FittingDrawing(int craftedItemID) const;
  void TakeFromOtherFrame(const CraftedDrawing& drawing) const;
  void AddDrawingInternal(const Drawing& drawing, bool isUserInteracting);
  void Show(const std::shared_ptr<Sprite>& picture, const std::shared_ptr<Material>& material = {});
  void FitTo(CraftedDrawing& drawing);
  void TweenTo(glm::vec3 scale);

  const std::shared_ptr<DrawingSlotData> data = std::make_shared<DrawingSlotData>();
  int slotID = -1;
  bool isWanted = false;  // true if the frame is to be shown as soon as the player can reach it
  glm::vec3 currentMaxScale{1};
  Tween activeTween;
  TapOrScroll touch;
  glm::vec4 noTransparencyColor{1}, withTransparencyColor{1};
};

}  // namespace nibbets
