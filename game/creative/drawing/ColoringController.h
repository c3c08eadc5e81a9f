#pragma once

#include "engine/core/Pool.h"
#include "engine/ui/EventSystem.h"
#include "game/backbone/camera/CameraHelpers.h"
#include "game/backbone/sounds/SoundObject.h"
#include "game/creative/drawing/ColoringPart.h"
#include "game/creative/drawing/ColoringSave.h"
#include "game/creative/drawing/DrawRect.h"
#include "game/creative/drawing/PaletteAsset.h"
#include "game/creative/drawing/Picture.h"
#include "game/creative/drawing/TemplatesAsset.h"
#include "game/house/places/CurrencyItem.h"
#include "game/minigames/BaseMinigameController.h"

namespace nibbets {

class DrawingUI;

// Painting with a finger. The player takes a picture and colours its parts; when it is done, it belongs to the player's
// drawings, and brings stars for the time that was spent on it.
//
// Dabs of paint are laid out in the world, a round one under the finger and a straight one from where it was before. The draw
// camera looks at the part that was touched first and paints them into it, so the paint stays within that part.
class ColoringController : public BaseMinigameController {
 public:
  enum BrushType { Small = 0, Medium = 1, Large = 2, Eraser = 3 };
  static inline Single<ColoringController> Instance;

  // ---- Settings
  Ref<Camera> gameCamera, drawCamera;
  Ref<DrawRect> drawRectTemplate;
  std::shared_ptr<Sprite> drawRectangleSprite, drawCircleSprite;
  std::shared_ptr<Material> defaultSpriteMaterial;
  Ref<SpriteRenderer> frameGO;
  Ref<TemplatesAsset> templatesSO;
  Ref<PaletteAsset> colorPalette, effectsPalette, framesPalette;
  Ref<ColoringSave> save;
  Ref<SceneObject> doneButton;
  Ref<BackgroundResize> backgroundResize;
  CurrencyItem rewardCurrency;
  SoundItem PaintingLoop, backgroundMusic, ButtonClick, ButtonDoneClick;

  // ---- The picture
  bool isGamePlay = false;  // true while a picture is open
  int pictureIndex = 0;
  std::vector<int> spawnedTemplatesIndex;  // the pictures among which the player chooses
  void SpawnPictures(TemplateType type);
  Ref<SceneObject> SpawnPicture(int index);
  void OpenPicture(int index, bool trackEvent);
  void MovePictureTo(Ref<Transform> picture, glm::vec3 position);
  void SetGameCameraSize(float size);
  void SetFrame(int index);

  // ---- Brush and paint
  PaletteType selectedPaletteType = PaletteType::Color;
  int selectedDrawingItemGroupIndex = 0, selectedDrawingItemIndex = 0;
  BrushType currentBrush = Large, lastBrushType = Small;
  float drawSize = 128;  // width of the brush, in pixels of the part
  glm::vec4 drawColor{1};
  int drawStrokes = 0;
  float gameTimer = 0;
  void SetBrush(int type);
  void SetDrawColor(glm::vec4 color);
  void OnSetEffect() { LeaveEraser(); }
  void SetupCamera(Ref<ColoringPart> part);
  void ReleaseFromPool(Ref<DrawRect> stamp);

  // ---- Leaving
  void Back();
  void Done();
  static int RewardFor(float seconds);

  void OnWinGame() override {}
  void OnLoseGame() override {}
  void PartialRestart() override {}
  void Restart() override {}
  void ShowWatchAdPopUp() override {}
  void HideWatchAdPopUp() override {}
  void ShowAd() override {}
  void ShowGameLostPopUp() override {}
  void ShowGameWinPopUp() override {}

  void onCreated() override;
  void onStarted() override;
  void onFrame() override;
  void onDestroyed() override;
  static void describe(Type<ColoringController>& type);

 private:
  // The picture
  void PlacePicture();
  void PutPatternsOn(const Transform& moved);
  void OnScreenSizeChanged();
  glm::vec2 ShownSize() const;  // in units, with the frame

  // A stroke
  bool MayPaintAt(glm::vec2 screenPoint) const;
  glm::vec2 PointerInWorld() const;
  void BeginStroke();
  void DrawTo(glm::vec2 at);
  void EndStroke();
  void KeepPaint();
  static bool HasFingerGivenWay();  // to the next one, before it has painted more than a dot
  void TakeBackStroke();
  void Stamp(std::shared_ptr<Sprite> sprite, glm::vec2 at, glm::vec2 scale, glm::vec2 direction);
  std::shared_ptr<Material> StampMaterial() const;
  void ForgetStamps();
  void UpdateSound(glm::vec2 at, float distance);
  void StopSound();
  void LeaveEraser();
  void BlinkWhenEnoughIsPainted();

  bool MayLeave() const;
  void Leave(bool win);

  Ref<DrawingUI> drawingUI;
  Ref<EventSystem> eventSystem;
  Ref<Picture> picture;
  Ref<ColoringPart> paintedPart;
  Ref<SoundObject> coloringSounds;
  std::optional<Pool<Ref<DrawRect>>> drawRectPool;
  std::vector<Ref<DrawRect>> stamps;  // dabs that have not gone back to the pool yet
  RenderTexture paintBefore{1, 1, "(runtime) paint before the stroke"};
  glm::vec2 lastDrawPos{0};
  bool isPressed = false;  // true while a finger is down that may paint
  bool wasDrawing = false;
  bool doneButtonBlinking = false;
  bool isLeaving = false;
};

}  // namespace nibbets
