/*
 * Turns touches into paint on an open picture, and the result into a reward and a saved drawing.
 * `OpenPicture` spawns the picture, sizes the save camera and sets `isGamePlay`, without which
 * `onFrame` paints nothing. A press then runs through `BeginStroke`, `DrawTo` and `EndStroke`,
 * which share `isPressed`, `wasDrawing` and `lastDrawPos`. The dabs come from a pool and are
 * listed in `stamps`, so that they can be withdrawn early. `Done` saves and pays, `Back` does
 * neither, and both end in `Leave`.
 */
#include "game/creative/drawing/ColoringController.h"

#include "engine/input/Input.h"
#include "engine/input/Screen.h"
#include "engine/motion/TweenMaker.h"
#include "engine/physics/Physics2D.h"
#include "framework/saving/SavedData.h"
#include "game/backbone/SceneTransitionManager.h"
#include "game/backbone/sounds/SoundManager.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/creative/drawing/DrawingInstructions.h"
#include "game/creative/drawing/DrawingTouchController.h"
#include "game/creative/drawing/DrawingUI.h"
#include "game/house/purse/CurrencyManager.h"
#include "game/minigames/MinigameManager.h"
#include "services/ads_analytics/pulse/KivoPulse.h"

namespace nibbets {
namespace {

// `DrawTo` divides by this to turn pixels into a scale: the medium brush of 48 gives 0.375.
constexpr float kStampWidth = 128;  // pixels
constexpr float kStampLife = 0.1f;
// In front of the picture at depth 0 and of its parts, which come forward by 0.1 each.
constexpr float kFrameDepth = -9;
constexpr float kFrameEdge = 1;  // units by which a frame is larger than its picture
constexpr float kHighestPitch = 2;
constexpr float kSoundFades = 0.15f;  // seconds
constexpr int kFirstFrames = 2;       // a framed picture begins with one of the first two frames

}  // namespace

void ColoringController::onCreated() {
  BaseMinigameController::onCreated();
  Instance.claim(this, Duplicate::NewestWins);
  // Dabs are switched off and on instead of being made anew, since a stroke can use two in each
  // frame.
  drawRectPool.emplace([this] { return instantiate(drawRectTemplate); }, [](auto& stamp) { stamp->object->setActive(true); },
                       [](auto& stamp) { stamp->object->setActive(false); }, [](auto& stamp) { destroy(stamp->object); }, true, 20);
  Screen::sizeChanged.add(this, &ColoringController::OnScreenSizeChanged);
}

void ColoringController::onStarted() {
  BaseMinigameController::onStarted();
  TouchControls::Instance->SetInterface(std::make_shared<DrawingTouchController>());
  drawingUI = find<DrawingUI>();
  eventSystem = find<EventSystem>();
  drawCamera->setEnabled(false);  // `SetupCamera` switches the camera on for the part that is painted
  frameGO->object->setActive(false);
  SoundManager::Play(Ref<Transform>(gameCamera->transform), &backgroundMusic, true);
  Input::setMultiTouch(false);
  const auto type = DrawingInstructions(MinigameManager::Instance->GetMinigameInstructions()).drawingTemplate;
  SpawnPictures(type);
  // For the type `Picture` nothing is opened yet, as the player chooses first. Any other type
  // opens its first template at once, if there is one.
  if (type == TemplateType::Picture || spawnedTemplatesIndex.empty()) return;
  OpenPicture(spawnedTemplatesIndex[0], false);
  drawingUI->OpenPicture(0, spawnedTemplatesIndex[0]);
}

void ColoringController::onDestroyed() {
  // `Leave` does this too; here it covers an end without `Back` or `Done`.
  Input::setMultiTouch(true);
  BaseMinigameController::onDestroyed();
}

// ---- The picture

void ColoringController::SpawnPictures(TemplateType type) {
  const auto& templates = templatesSO->templates;
  // Keeps indices into the whole list, which `OpenPicture` expects. If the types are Picture,
  // Canvas, Picture, then asking for Picture gives 0 and 2.
  for (int i = 0; i < static_cast<int>(templates.size()); ++i)
    if (templates[static_cast<std::size_t>(i)].type == type) spawnedTemplatesIndex.push_back(i);
  drawingUI->SetUpPictureButtons(spawnedTemplatesIndex);
}

Ref<SceneObject> ColoringController::SpawnPicture(int index) { return instantiate(templatesSO->templates.at(static_cast<std::size_t>(index)).Get()); }

void ColoringController::OpenPicture(int index, bool trackEvent) {
  if (trackEvent) KivoPulse::TrackEvent("Drawing", "Template Clicked", std::to_string(index), "");
  const auto spawned = SpawnPicture(index);
  spawned->setActive(true);
  picture = spawned->get<Picture>();
  pictureIndex = index;
  const bool needsFrame = templatesSO->templates.at(static_cast<std::size_t>(index)).needsFrame;
  // Must come before `ShownSize` is used, which adds the edge only while the frame is active.
  frameGO->object->setActive(needsFrame);
  if (needsFrame) {
    frameGO->size = ShownSize();
    save->drawCanvas = frameGO->transform;
    SetFrame(Random::range(0, kFirstFrames));
  } else {
    save->drawCanvas = picture->pictureCanvas->transform;
  }
  // A framed picture of 5 by 4 units is saved as 6 by 5 units, turned into pixels; without a
  // frame, the canvas texture gives the pixels directly.
  const auto pixels = needsFrame ? ShownSize() * Sprite::kPixelsPerUnit : picture->pictureCanvas->get<ColoringPart>()->texture->size();
  save->CameraSetup(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
  PlacePicture();
  isGamePlay = true;
}

glm::vec2 ColoringController::ShownSize() const { return picture->Size() + (frameGO->object->isActiveItself() ? kFrameEdge : 0); }

void ColoringController::PlacePicture() { MovePictureTo(Ref<Transform>(picture->transform), drawingUI->CalculatePicturePos(ShownSize())); }

// Takes only x from the position and sets y to 0. Frame and patterns have to follow in the same
// call to stay in line with the picture.
void ColoringController::MovePictureTo(Ref<Transform> moved, glm::vec3 position) {
  moved->setPosition({position.x, 0, 0});
  if (frameGO->object->isActiveItself()) frameGO->transform->setPosition({position.x, 0, kFrameDepth});
  PutPatternsOn(*moved);
}

// The patterns move with the picture, so that new paint joins the old one after the window has changed its shape.
void ColoringController::PutPatternsOn(const Transform& moved) {
  for (auto& group : effectsPalette->effects)
    for (auto& pattern : group.effects) pattern->setNumbers("_Origin", {moved.position(), 0});
}

// Ends the stroke, because the picture moves under the finger and the next dab would draw a line across it.
void ColoringController::OnScreenSizeChanged() {
  if (backgroundResize) backgroundResize->Resize();
  if (!picture) return;
  EndStroke();
  PlacePicture();
  // The part has moved with the picture, so the draw camera must be placed again, and only after
  // `PlacePicture`.
  if (paintedPart) SetupCamera(paintedPart);
}

void ColoringController::SetGameCameraSize(float size) {
  gameCamera->size = size;
  if (backgroundResize) backgroundResize->Resize();
}

void ColoringController::SetFrame(int index) { frameGO->sprite = framesPalette->frames.at(static_cast<std::size_t>(index)).slicedSprite; }

// ---- Brush and paint

void ColoringController::SetBrush(int type) {
  // `LeaveEraser` returns to this brush. Choosing the eraser twice must not store the eraser
  // itself: after Medium, Eraser, Eraser it is still Medium.
  if (type == Eraser && currentBrush != Eraser) lastBrushType = currentBrush;
  currentBrush = static_cast<BrushType>(type);
  switch (type) {
    case Small: drawSize = 24; break;
    case Medium: drawSize = 48; break;
    case Large:
    case Eraser: drawSize = 128; break;
    default: break;
  }
}

void ColoringController::SetDrawColor(glm::vec4 color) {
  drawColor = color;
  LeaveEraser();
}

// Choosing a colour or an effect while erasing brings back the earlier brush, in the interface as
// well as here; with other brushes nothing changes.
void ColoringController::LeaveEraser() {
  if (currentBrush != Eraser || lastBrushType == Eraser) return;
  drawingUI->OnClickBrush(lastBrushType);
  SetBrush(lastBrushType);
}

// Points the draw camera at the part, one pixel of its view for each pixel of the part. Dabs that were meant for another part
// are removed first, or they would be painted into this one.
void ColoringController::SetupCamera(Ref<ColoringPart> part) {
  constexpr float distance = 10;
  ForgetStamps();
  paintedPart = part;
  drawCamera->transform->setPosition(part->transform->position() - glm::vec3(0, 0, distance));
  drawCamera->target = part->rt;
  part->ShowPaint();
  // Half the height of the view in units, so that the view is exactly as high as the part.
  drawCamera->size = part->texture->size().y / ColoringPart::PIXELS_PER_UNIT / 2;
  drawCamera->setEnabled(true);
}

void ColoringController::onFrame() {
  BaseMinigameController::onFrame();
  if (!isGamePlay) return;
  gameTimer += Time::delta();
  BlinkWhenEnoughIsPainted();
  if (Input::isPointerPressed()) BeginStroke();
  const bool mayPaint = isPressed && !isLeaving && TouchControls::Instance->touchesEnabled();
  if (mayPaint) DrawTo(PointerInWorld());  // also in the frame of the release, which brings the last stretch of a quick stroke
  // Clears `isPressed`, so a stroke that was cut short resumes only with a new press. Without a
  // stroke the call changes nothing.
  if (!mayPaint || !Input::isPointerHeld()) EndStroke();
}

void ColoringController::BlinkWhenEnoughIsPainted() {
  constexpr float enough = 15;
  // Ten seconds weigh as much as one stroke: 60 seconds and 9 strokes make exactly 15, which is
  // not yet enough. The flag keeps a second tween from starting on the enlarged scale.
  if (doneButtonBlinking || gameTimer / 10 + static_cast<float>(drawStrokes) <= enough) return;
  doneButtonBlinking = true;
  tween(doneButton).scaleTo(doneButton->transform->localScale() * 1.2f, 0.8f).ease(Ease::InOutSine).thereAndBack();
}

glm::vec2 ColoringController::PointerInWorld() const { return gameCamera->screenToWorld({Input::pointerPosition(), 0}); }

// Keeps a touch on a button from painting the picture behind it. Only the start of a stroke is
// tested, so a stroke may run on beneath the interface.
bool ColoringController::MayPaintAt(glm::vec2 screenPoint) const {
  return TouchControls::Instance->touchesEnabled() && eventSystem->elementsUnder(screenPoint).empty();
}

void ColoringController::BeginStroke() {
  // Has to precede `EndStroke`, which would count the stroke and clear the `isPressed` that
  // `TakeBackStroke` tests.
  if (HasFingerGivenWay()) TakeBackStroke();
  EndStroke();
  isPressed = MayPaintAt(Input::pointerPosition());
  if (!isPressed) return;
  const auto hits = Physics2D::point(PointerInWorld(), Layers::kAllButIgnored, 1);
  // A press beside the parts keeps the previous part as the target, so a stroke can begin outside
  // and run into it. A part without a paint layer is passed over.
  if (const auto part = hits.empty() ? Ref<ColoringPart>() : hits[0].object->get<ColoringPart>(); part && part->rt) SetupCamera(part);
  if (paintedPart) KeepPaint();
}

// Holds one copy, overwritten at each new stroke, so only the latest stroke can be taken back.
// Parts differ in size, hence the resizing.
void ColoringController::KeepPaint() {
  const auto& paint = *paintedPart->rt;
  paintBefore.resizeTarget(paint.width(), paint.height());
  paintBefore.draw(paint);
}

bool ColoringController::HasFingerGivenWay() {
  return std::ranges::any_of(Input::touches(), [](auto& touch) { return touch.phase == TouchPhase::Canceled && !touch.hasMoved; });
}

// The heel of the hand often comes down before the finger. Its paint shows at once, too, and must not stay as a blot.
void ColoringController::TakeBackStroke() {
  if (!isPressed) return;
  // Dabs still laid out would be painted again over the restored paint.
  ForgetStamps();
  if (paintedPart) paintedPart->rt->draw(paintBefore);
  wasDrawing = false;  // The stroke does not count.
}

void ColoringController::DrawTo(glm::vec2 at) {
  const float width = drawSize / kStampWidth;
  const float distance = wasDrawing ? ColoringPart::PIXELS_PER_UNIT * glm::distance(at, lastDrawPos) : 0;
  // Steps of up to one pixel are skipped without moving `lastDrawPos`, so slow movement adds up
  // until it counts. This also keeps `normalize` below from getting a zero vector.
  if (wasDrawing && distance <= 1) return;
  UpdateSound(at, distance);
  Stamp(drawCircleSprite, at, {width, width}, {1, 0});
  // Bridges the gap between two round dabs, centred halfway and turned along the movement. After
  // 64 pixels with the medium brush it is scaled to 0.5 by 0.375.
  if (wasDrawing) Stamp(drawRectangleSprite, (at + lastDrawPos) / 2.0f, {distance / kStampWidth, width}, glm::normalize(at - lastDrawPos));
  wasDrawing = true;
  lastDrawPos = at;
}

// Counts a stroke only if it laid a dab. Dabs stay out until their time is over, so the last ones
// can still be painted.
void ColoringController::EndStroke() {
  if (wasDrawing) ++drawStrokes;
  wasDrawing = isPressed = false;
  StopSound();
}

std::shared_ptr<Material> ColoringController::StampMaterial() const {
  // The eraser ignores a selected effect, or it would lay down the pattern instead of plain white.
  if (selectedPaletteType != PaletteType::Effect || currentBrush == Eraser) return defaultSpriteMaterial;
  return effectsPalette->effects.at(static_cast<std::size_t>(selectedDrawingItemGroupIndex))
      .effects.at(static_cast<std::size_t>(selectedDrawingItemIndex));
}

void ColoringController::Stamp(std::shared_ptr<Sprite> sprite, glm::vec2 at, glm::vec2 scale, glm::vec2 direction) {
  const auto stamp = drawRectPool->take();
  stamps.push_back(stamp);
  auto& renderer = *stamp->spriteRenderer;
  renderer.sprite = std::move(sprite);
  renderer.setSharedMaterial(StampMaterial());
  // White is what an unpainted part is filled with, so erasing means painting white.
  renderer.setColour(currentBrush == Eraser ? glm::vec4(1) : drawColor);
  stamp->transform->setPosition({at, 0});
  stamp->transform->setRight({direction, 0});
  stamp->transform->setLocalScale({scale, 1});
  stamp->ReleaseFromPoolAfter(kStampLife);
}

void ColoringController::ReleaseFromPool(Ref<DrawRect> stamp) {
  std::erase(stamps, stamp);
  drawRectPool->release(stamp);
}

void ColoringController::ForgetStamps() {
  // Loops over a copy, because `ReleaseFromPool` erases from `stamps`.
  for (auto& stamp : std::vector(stamps)) ReleaseFromPool(stamp);
}

void ColoringController::UpdateSound(glm::vec2 at, float distance) {
  const auto area = picture->GetDrawAreaCollider();
  // Outside the picture the sound stops while the stroke goes on; it starts again when the finger
  // returns.
  if (!area || !area->contains({at, 0})) return StopSound();
  if (!coloringSounds) coloringSounds = SoundManager::Play(Ref<Transform>(gameCamera->transform), &PaintingLoop, true);
  // Faster strokes sound higher: 50 pixels since the last dab give 1.5, and from 100 on it stays
  // at 2.
  if (coloringSounds) coloringSounds->setPitch(std::min(1 + distance / 100, kHighestPitch));
}

// Fades, because the sound of a quick dot would be over before it is heard.
void ColoringController::StopSound() {
  if (coloringSounds) coloringSounds->FadeStop(kSoundFades, Curve::linear(0, 0, 1, 1), {});
  // Dropped while the old sound still fades, so the next stroke starts a loop of its own.
  coloringSounds = {};
}

// ---- Leaving

int ColoringController::RewardFor(float seconds) { return static_cast<int>(std::floor((std::sqrt(seconds + 4) - 2) * 0.5f)); }

bool ColoringController::MayLeave() const { return !isLeaving && !SceneTransitionManager::Instance->IsTransitionActive(); }

void ColoringController::Back() {
  if (!MayLeave()) return;
  SoundManager::Play(&ButtonClick);
  Leave(false);
}

// Saves the drawing and the reward before leaving, so that they are kept even if the game ends on the way to the house.
void ColoringController::Done() {
  if (!isGamePlay || !MayLeave()) return;
  SoundManager::Play(&ButtonDoneClick);
  // The reward grows with the square root of the time: 12 seconds bring 1, 60 bring 3 and 192
  // bring 6. Less than 12 brings 0.
  MinigameManager::Instance->AddReceivedAward(rewardCurrency.name, RewardFor(gameTimer));
  save->RenderImage();
  drawingUI->SetGameUIActive(false);
  SavedData::Save();
  Leave(true);
}

void ColoringController::Leave(bool win) {
  EndStroke();
  // Stops further painting in `onFrame` and makes `MayLeave` refuse a second tap.
  isLeaving = true;
  Input::setMultiTouch(true);
  EndGame(win);
  ExitMiniGame();
}

void ColoringController::describe(Type<ColoringController>& type) {
  using Self = ColoringController;
  type.base<BaseMinigameController>().field("gameCamera", &Self::gameCamera).field("drawCamera", &Self::drawCamera);
  type.field("drawRectTemplate", &Self::drawRectTemplate).field("drawRectangleSprite", &Self::drawRectangleSprite);
  type.field("drawCircleSprite", &Self::drawCircleSprite).field("defaultSpriteMaterial", &Self::defaultSpriteMaterial);
  type.field("frameGO", &Self::frameGO).field("templatesSO", &Self::templatesSO).field("colorPalette", &Self::colorPalette);
  type.field("effectsPalette", &Self::effectsPalette).field("framesPalette", &Self::framesPalette).field("save", &Self::save);
  type.field("doneButton", &Self::doneButton).field("backgroundResize", &Self::backgroundResize).field("rewardCurrency", &Self::rewardCurrency);
  type.field("PaintingLoop", &Self::PaintingLoop).field("backgroundMusic", &Self::backgroundMusic);
  type.field("ButtonClick", &Self::ButtonClick).field("ButtonDoneClick", &Self::ButtonDoneClick);
  type.method("SetBrush", &Self::SetBrush).method("Back", &Self::Back).method("Done", &Self::Done);
  type.order(Hook::Started, 1);  // starts after `DrawingUI`, which `onStarted` calls
}

}  // namespace nibbets
