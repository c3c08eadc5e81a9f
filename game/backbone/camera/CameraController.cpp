/*
 * Switches the view between virtual cameras and lays zoom, offset and shake over the active one.
 * Views change through `ActivateCam`, which hands the current zoom and offset to the next camera,
 * even halfway through a movement. Zoom, offset and shake have one routine each, and a new request
 * stops the one before it, whose callback is then not called. Once started, `onLate` drives the
 * camera brain by hand: it first adapts the sizes to a changed screen, then updates the brain, and
 * last reports changes of the picture.
 */
#include "game/backbone/camera/CameraController.h"

#include "engine/camera/CameraConfiner.h"
#include "engine/camera/CameraFraming.h"
#include "engine/camera/CameraNoise.h"
#include "engine/input/Screen.h"
#include "engine/motion/TweenMaker.h"
#include "game/backbone/GameManager.h"
#include "game/backbone/StoryMode.h"
#include "game/backbone/touches/TouchControls.h"
#include "game/backbone/windows/CanvasReferences.h"
#include "game/backbone/windows/UIManager.h"

namespace nibbets {
namespace {

constexpr float kDepth = -10;
constexpr float kOutside = 2;  // how far outside the picture things wait before they enter it
constexpr float kWideEnough = 1.05f;

// Whether a reward flies to a box or story, which has switched off the touches and the interface until it opens.
bool IsPaying() {
  const auto& references = CanvasReferences::Instance;
  return references && references->graphicRaycaster && !references->graphicRaycaster->receivesHits;
}

Ref<CameraFraming> BodyOf(const Ref<VirtualCamera>& camera) { return camera ? camera->object->get<CameraFraming>() : Ref<CameraFraming>(); }

}  // namespace

void CameraController::onCreated() {
  if (!Instance.claim(this, Duplicate::RemoveComponent)) return;
  brain = Camera::main()->object->get<CameraBrain>();
  brain->update();
  // Falls back to the standard view when no virtual camera is active yet.
  currentActiveCam = RigCamera() ? RigCamera() : vCamList.at(Standard);
  cachedFarClipPlane = currentActiveCam->lens.farPlane;
  lastCameraPos = ViewPosition();
  storyHeight = lastCameraPos.y;
  // Kept for `RevertSTFollowCamTransposer`, because `ZoomStorytime` and `SetVCamBounds` can change
  // this dead zone.
  originalSTFollowDeadzone = BodyOf(vCamList.at(StoryFollow))->deadZone;
}

void CameraController::onStarted() {
  currentOffset = glm::vec3(0);
  // From here on `onLate` calls the update, so the brain sees where things have moved in the same
  // frame.
  brain->automatic = false;
  brain->update();
  glm::vec3 saved;
  if (GameManager::Instance && GameManager::Instance->GetSavedCameraPosition(saved)) currentActiveCam->transform->setPosition(saved);
  // `ResizeForScreen` calculates from these values and not from the current ones, so repeated
  // resizes do not add up.
  originalCameraParams = {Camera::main()->size, maxZoomIn, maxZoomOut};
  currentZoom = maxZoomOut;
}

// ---- Once a frame, when everything else has moved

void CameraController::onLate() {
  const auto main = Camera::main();
  // Resizing comes before the brain's update so that this frame is already framed with the new
  // sizes.
  if (std::abs(Screen::aspect() - cachedAspect) > ASPECT_RATIO_FLOAT_TOLERANCE) ResizeForScreen();
  if (!brain->automatic) {
    brain->update();
    OnCameraUpdate();
  }
  topPosition = main->viewportToWorld({0, 1, 0}).y;
  const bool topMoved = std::abs(topPosition - cachedTopPosition) > TOP_POSITION_FLOAT_TOLERANCE;
  // During a story only a resize counts, as the story moves the camera itself. The cached top
  // stays as it was meanwhile, so a lasting shift is reported once the story is over.
  if (cameraResizedThisFrame || (topMoved && !StoryMode::IsOn())) {
    OnAspectRatioChange();
    cachedTopPosition = topPosition;
  }
  cameraResizedThisFrame = false;
  lastCameraPos = ViewPosition();
}

// Narrow screens show the same width of the house as `targetAspectRatio` does, and more of its height.
void CameraController::ResizeForScreen() {
  const float aspect = Screen::aspect(), ratio = aspect / targetAspectRatio;
  // The flag lets a screen that was narrow and has become wide again return to the original sizes.
  if (ratio < kWideEnough || cameraResizedFlag) {
    // With a target ratio of 2 and a square screen, `ratio` is 0.5 and `growth` 2: a size of 5
    // becomes 10. The half width is then 10 * 1, the same as 5 * 2 before.
    const float growth = ratio > kWideEnough ? 1 : 1 / ratio;
    const auto& original = originalCameraParams;
    const float widestBefore = maxZoomOut;
    for (auto& camera : vCamList) {
      camera->lens.size = original.orthoSize * growth;
      camera->lens.validate();
    }
    maxZoomIn = original.maxZoomIn * growth;
    maxZoomOut = original.maxZoomOut * growth;
    Camera::main()->size = original.orthoSize / ratio;
    cameraResizedFlag = cameraResizedThisFrame = true;
    // A story may have zoomed in, or be zooming: the view keeps its share of the widest one.
    zoomTarget *= maxZoomOut / widestBefore;
    // A size of 6 under a widest view of 8 becomes 12 when the widest is 16. `zoomTarget` is
    // scaled as well, since `ActivateCam` may restart a zoom from it.
    ApplyZoom(currentZoom * maxZoomOut / widestBefore);
  }
  cachedAspect = aspect;
  // An upright window pushes the view of a story up, and nothing else would bring it down again.
  const auto place = currentActiveCam->transform->position();
  if (StoryMode::IsOn()) currentActiveCam->transform->setPosition({place.x, storyHeight, place.z});
}

// ---- Views

void CameraController::ActivateCam(Ref<VirtualCamera> vCam, bool currentPosition) {
  if (currentPosition) vCam->transform->setPosition(ViewPosition());
  // The old camera goes off before the new one goes on, so `vCam` ends up active even when both
  // are the same.
  if (const auto before = RigCamera()) DeactivateCam(before);
  vCam->object->setActive(true);
  currentActiveCam = vCam;
  vCam->lens.farPlane = cachedFarClipPlane;

  // Asked before the routines are stopped. A movement under way goes on towards its target in the
  // new camera, but without its callback. Otherwise a routine of zero length only writes the
  // present value into the new camera, which still has the lens and framing of its last use.
  const bool zooms = zoomRoutine.isRunning(), shifts = offsetRoutine.isRunning();
  zoomRoutine.stop();
  zoomRoutine = start(zooms ? RunZoom(zoomTarget, kCarriedOver, {}) : RunZoom(currentZoom, 0, {}));
  offsetRoutine.stop();
  offsetRoutine = start(shifts ? RunOffset(offsetTarget, kCarriedOver, {}) : RunOffset(currentOffset, 0, {}));
}

void CameraController::SwapToStandardCam(bool currentPosition) {
  const auto standard = vCamList.at(Standard);
  if (RigCamera() != standard) ActivateCam(standard, currentPosition);
  // Zoom and offset follow the swap, because `ActivateCam` restarts both routines and would
  // replace these.
  if (currentZoom != maxZoomOut) Zoom(1, 1);
  if (currentOffset != glm::vec3(0)) Offset(glm::vec3(0), 1);
}

void CameraController::GoAfter(View view, Ref<Transform> target) {
  vCamList.at(view)->follow = target;
  // Passes false because callers who want the present position have already set it on the camera.
  ActivateCam(vCamList[view], false);
}

void CameraController::Frame(View view, const Transforms& group) {
  // Both group views share one target group, so members of the last framing must go first.
  ClearTargetGroup();
  for (auto& member : group) targetGroup->add(member);
  ActivateCam(vCamList.at(view), false);
}

void CameraController::SwapToFollowCam(Ref<Transform> followTarget, bool currentPosition) {
  const auto view = vCamList.at(Follow);
  if (currentPosition) view->transform->setPosition(ViewPosition());
  // The last dragged thing may have left the dead zone inactive.
  if (const auto hysteresis = view->object->get<CameraHysteresis>()) hysteresis->ActivateDeadZone();
  GoAfter(Follow, followTarget);
}

void CameraController::SwapToGroupCam(const Transforms& group, bool currentPosition) {
  if (currentPosition) vCamList.at(Group)->transform->setPosition(RigCamera()->transform->position());
  Frame(Group, group);
}

void CameraController::SwapToSTFollowCam(Ref<Transform> followTarget, bool currentPosition) {
  if (currentPosition) vCamList.at(StoryFollow)->transform->setPosition(RigCamera()->transform->position());
  GoAfter(StoryFollow, followTarget);
}

void CameraController::SwapToSTGroupCam(const Transforms& group, bool currentPosition) {
  if (currentPosition) vCamList.at(StoryGroup)->transform->setPosition(RigCamera()->transform->position());
  Frame(StoryGroup, group);
}

CameraController::Transforms CameraController::GetTargetGroupMembers() const {
  Transforms members;
  for (auto& member : targetGroup->members) members.push_back(member.node);
  return members;
}

void CameraController::LockFollowCamera() {
  // Has an effect only if the active camera carries a `CameraHysteresis`, which turns the dead
  // zone on again when the target is near enough.
  const auto active = RigCamera();
  if (const auto hysteresis = active ? active->object->get<CameraHysteresis>() : Ref<CameraHysteresis>()) hysteresis->DeactivateDeadZone();
}

// ---- Zoom

void CameraController::StartZoom(float target, float duration, Callback callback) {
  zoomRoutine.stop();
  // Remembered so that a swap of cameras or a resize can carry on with the zoom.
  zoomTarget = target;
  zoomRoutine = start(RunZoom(target, duration, std::move(callback)));
}

void CameraController::Zoom(float zoom, float duration, Callback callback) { StartZoom(ZoomSize(zoom), duration, std::move(callback)); }

void CameraController::ApplyZoom(float size) {
  currentZoom = size;
  currentActiveCam->lens.size = size;
  // Equal limits leave the framing no other size to choose, also when it frames a group.
  if (const auto body = BodyOf(currentActiveCam)) body->minimumSize = body->maximumSize = size;
}

// The player may turn the window during a zoom, so sizes are kept as shares of the widest view.
Routine CameraController::RunZoom(float target, float duration, Callback callback) {
  const float from = currentZoom / maxZoomOut;
  // A zoom from 4 to 8 with a widest view of 8 runs from 0.5 to 1. If the widest view grows to 16
  // on the way, the zoom ends at 16.
  target /= maxZoomOut;
  // A duration of zero skips the loop, and with it the division by `duration`.
  for (float time = 0; time < duration;) {
    time += Time::delta();
    ApplyZoom(maxZoomOut * glm::mix(from, target, glm::clamp(lerpCurve.at(time / duration), 0.0f, 1.0f)));
    co_await nextFrame();
  }
  // Sets the exact end value, whatever the curve gives at its end.
  ApplyZoom(maxZoomOut * target);
  if (callback) callback();
}

// Zooms so that `anchorPos` stays in the middle of the picture until the zoom is over.
void CameraController::ZoomStorytime(float targetZoom, float duration, glm::vec3 anchorPos, Callback callback) {
  // Stopped before the swap, so that `ActivateCam` does not carry the former zoom into the story
  // view.
  zoomRoutine.stop();
  storyHeight = anchorPos.y;
  if (!anchorTransform) anchorTransform = SceneObject::create("ST Zoom Anchor")->transform;
  anchorTransform->setPosition(anchorPos);
  SwapToSTFollowCam(anchorTransform, true);
  const auto body = BodyOf(currentActiveCam);
  // Read after the swap, when `currentActiveCam` is the story camera. Without a dead zone, the
  // framing has no margin in which the anchor could drift from the middle.
  const auto deadZone = body->deadZone;
  body->deadZone = glm::vec2(0);
  StartZoom(ZoomSize(targetZoom), duration, [body, deadZone, callback = std::move(callback)] {
    // The camera may be gone by the time the zoom ends.
    if (body) body->deadZone = deadZone;
    if (callback) callback();
  });
}

// ---- Offset and shake

void CameraController::Offset(glm::vec3 offset, float time, Callback callback) {
  offsetRoutine.stop();
  offsetTarget = offset;
  offsetRoutine = start(RunOffset(offset, time, std::move(callback)));
}

void CameraController::ApplyOffset(glm::vec3 offset) {
  // Stored even if the active camera has no framing, so the next camera that has one can take it
  // over.
  currentOffset = offset;
  if (const auto body = BodyOf(currentActiveCam)) body->trackedOffset = offset;
}

Routine CameraController::RunOffset(glm::vec3 target, float duration, Callback callback) {
  const auto from = currentOffset;
  for (float time = 0; time < duration;) {
    time += Time::delta();
    ApplyOffset(glm::mix(from, target, glm::clamp(lerpCurve.at(time / duration), 0.0f, 1.0f)));
    co_await nextFrame();
  }
  ApplyOffset(target);
  if (callback) callback();
}

void CameraController::Shake(float amplitude, float frequency, float time, const Curve* curve, Callback callback) {
  Log::warning("Shake will move outside the confiner!");
  shakeRoutine.stop();
  // The curve is passed by value because the caller's may not live as long as the routine.
  shakeRoutine = start(RunShake(amplitude, frequency, time, curve ? *curve : defaultShakeCurve, std::move(callback)));
}

Routine CameraController::RunShake(float amplitude, float frequency, float duration, Curve curve, Callback callback) {
  // The shake belongs to the camera that is active when it starts. If that camera has no noise,
  // the callback follows without any wait.
  if (const auto noise = currentActiveCam->object->get<CameraNoise>()) {
    noise->frequency = frequency;
    for (float time = 0; time < duration; time += Time::delta()) {
      noise->amplitude = amplitude * glm::clamp(curve.at(time / duration), 0.0f, 1.0f);
      co_await nextFrame();
    }
    // The loop ends before the curve is read at 1, so the noise must be silenced here.
    noise->amplitude = noise->frequency = 0;
  }
  if (callback) callback();
}

// ---- Movement

void CameraController::ScrollTo(glm::vec3 position, Callback OnScrollEnd, float time) {
  TouchControls::Instance->EnableTouches(false);
  const auto camera = vCamList.at(Scroll);
  // The scroll camera starts from the present view, and only its x changes. At the end the
  // standard camera takes over where the scroll stopped.
  ActivateCam(camera, true);
  tween(camera).moveXTo(position.x, time).ease(Ease::InOutQuad).onComplete([this, OnScrollEnd = std::move(OnScrollEnd)] {
    SwapToStandardCam(true);
    // Touches stay off while a reward is on its way or the house is covered. This is settled
    // before the callback, which can therefore still change it.
    if (!IsPaying()) TouchControls::Instance->EnableTouches(!UIManager::IsHouseCovered());
    if (OnScrollEnd) OnScrollEnd();
  });
}

void CameraController::InstantMoveCamera(glm::vec3 pos) {
  // Otherwise a resize during a story would put the view back to its former height.
  storyHeight = pos.y;
  if (currentActiveCam)
    currentActiveCam->transform->setPosition({pos.x, pos.y, kDepth});
  else
    Log::error("WHY NO CAMERA?");
}

void CameraController::SetVCamBounds(glm::vec2 deadZone) {
  if (const auto body = BodyOf(currentActiveCam)) body->deadZone = deadZone;
}

glm::vec2 CameraController::GetVCamBounds() const {
  const auto body = BodyOf(currentActiveCam);
  return body ? body->deadZone : glm::vec2(1);
}

void CameraController::RevertSTFollowCamTransposer() { BodyOf(vCamList.at(StoryFollow))->deadZone = originalSTFollowDeadzone; }

void CameraController::SetFarClipPlane(float newValue) {
  // The cached value has to change too, because `ActivateCam` gives it to each camera it
  // activates.
  for (auto& camera : vCamList) camera->lens.farPlane = newValue;
  cachedFarClipPlane = newValue;
}

void CameraController::SwitchConfiners(bool on) {
  for (auto& camera : vCamList)
    if (const auto confiner = camera->object->get<CameraConfiner>()) confiner->setEnabled(on);
}

void CameraController::InvalidateConfinerCaches() {
  for (auto& camera : vCamList)
    if (const auto confiner = camera->object->get<CameraConfiner>()) confiner->invalidateCache();
}

// ---- Places

glm::vec3 CameraController::GetPosOnLeft() {
  // With the left edge of the picture at x = 3 this gives 1, at the height of the view.
  return {Camera::main()->viewportToWorld({0, 0.5f, Camera::main()->nearPlane}).x - kOutside, ViewPosition().y, 0};
}

glm::vec3 CameraController::GetPosOnRight() {
  return {Camera::main()->viewportToWorld({1, 0.5f, Camera::main()->nearPlane}).x + kOutside, ViewPosition().y, -0.1f};
}

// Half the width and half the height of the view: a size of 5 on a screen of aspect 2 gives 10 and
// 5.
glm::vec2 CameraController::Extents(Ref<VirtualCamera> vCam) { return {vCam->lens.size * Screen::aspect(), vCam->lens.size}; }

void CameraController::describe(Type<CameraController>& type) {
  using Self = CameraController;
  type.field("vCamList", &Self::vCamList).field("targetGroup", &Self::targetGroup).field("lerpCurve", &Self::lerpCurve);
  type.field("defaultShakeCurve", &Self::defaultShakeCurve).field("targetAspectRatio", &Self::targetAspectRatio);
  type.field("maxZoomOut", &Self::maxZoomOut).field("maxZoomIn", &Self::maxZoomIn);
  type.order(Hook::Late, CameraBrain::kLatePlace + 10);
}

// ---- Extensions

void CameraHysteresis::onCreated() {
  // The width from before any locking, to which `ActivateDeadZone` returns.
  if (const auto body = object->get<CameraFraming>()) deadZoneWidth = body->deadZone.x;
}

void CameraHysteresis::DeactivateDeadZone() {
  deadZoneActive = false;
  // With a dead zone as wide as the picture, the view does not follow anything.
  if (const auto body = object->get<CameraFraming>()) body->deadZone.x = 1;
}

void CameraHysteresis::ActivateDeadZone() {
  // An active dead zone is left alone, so a width set through `SetVCamBounds` is not overwritten.
  if (std::exchange(deadZoneActive, true)) return;
  if (const auto body = object->get<CameraFraming>()) body->deadZone.x = deadZoneWidth;
}

void CameraHysteresis::afterStage(VirtualCamera& camera, CameraStage stage, glm::vec3& position) {
  if (deadZoneActive || stage != CameraStage::Framing || !camera.follow) return;
  const float away = std::abs(camera.follow->position().x - position.x);
  // A dead zone of 0.2 and a half width of 10 allow a distance of 2, half the zone's full width of
  // 4. Following resumes only once the target is inside the zone, so the view does not jump to it.
  if (away <= deadZoneWidth * CameraController::Extents(&camera).x) ActivateDeadZone();
}

void LockCameraYZ::afterStage(VirtualCamera&, CameraStage stage, glm::vec3& position) {
  if (stage != CameraStage::Framing) return;
  // A story may move the view up and down, so the height is held only outside of stories, while z
  // stays locked in both cases.
  if (lockY && !StoryMode::IsOn()) position.y = posY;
  if (lockZ) position.z = posZ;
}

void LockCameraYZ::describe(Type<LockCameraYZ>& type) {
  type.field("lockY", &LockCameraYZ::lockY)
      .field("posY", &LockCameraYZ::posY)
      .field("lockZ", &LockCameraYZ::lockZ)
      .field("posZ", &LockCameraYZ::posZ);
}

}  // namespace nibbets
