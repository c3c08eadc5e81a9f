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

// A picture frame on a wall of the house. An empty one invites the player to hang a drawing in it; a tap offers those that
// fit, also to take the place of the one that hangs there.
class DrawingSlot : public Component, public IClickable {
 public:
  using Answer = std::function<void(bool hangs)>;

  // ---- Settings
  bool defaultIsLocked = false;
  TemplateType defaultTemplate = TemplateType::Picture;
  bool defaultCanBeInteractedByUser = true;
  RoomUnlockReference UnlockRoom;
  Ref<SpriteRenderer> spriteRend;
  std::shared_ptr<Sprite> defaultSprite;  // while it is empty
  std::shared_ptr<Material> paper;        // how drawings are seen on a wall that may be as white as they are
  bool overrideScale = false;             // drawings hang in this size, whatever their own is
  glm::vec3 overrideScaleVector{1};
  Ref<SceneObject> hintObject;  // keeps its size whatever hangs there
  Ref<BoxCollider3D> drawingCollider;
  Ref<SceneObject> replaced;  // hangs there as long as the frame cannot be seen
  SoundItem clickSound;
  float ScaleDownValue = 0.15f, ScaleMax = 1;  // under a finger, and at rest
  float maxDrag = 50;                          // pixels that still count as a tap
  float spriteBounds = 0.12f;                  // share of the picture at each side where nobody aims well

  // Hangs there again what hung there yesterday.
  void Init(int index, const DrawingSlotData& saved);
  // The answer comes once, perhaps after the camera's way to the frame.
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
  bool isWanted = false;  // shown, as soon as the player can get there
  glm::vec3 currentMaxScale{1};
  Tween activeTween;
  TapOrScroll touch;
  glm::vec4 noTransparencyColor{1}, withTransparencyColor{1};
};

}  // namespace nibbets
