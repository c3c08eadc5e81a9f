#pragma once

#include "engine/camera/CameraBrain.h"
#include "engine/camera/CameraExtension.h"
#include "engine/camera/TargetGroup.h"
#include "engine/camera/VirtualCamera.h"
#include "engine/data/Curve.h"
#include "framework/Prelude.h"
#include "game/backbone/camera/CameraExtentions.h"

namespace nibbets {

// Controls what the player sees of the house: the normal view, views that follow dragged things, those of stories, and
// a scroll to something worth seeing. Zoom and offset carry over from one view to the next, and all views are fitted to
// the screen.
class CameraController : public Component {
 public:
  using Callback = std::function<void()>;
  using Transforms = std::vector<Ref<Transform>>;
  // Indexes of `vCamList`.
  enum View { Standard = 0, Follow = 1, Group = 2, StoryFollow = 3, StoryGroup = 4, Scroll = 5 };
  static constexpr float ASPECT_RATIO_FLOAT_TOLERANCE = 0.01f;
  static constexpr float TOP_POSITION_FLOAT_TOLERANCE = 0.01f;
  static inline Single<CameraController> Instance;
  static inline StaticEvent<> OnCameraUpdate;       // each frame, right after the view has moved
  static inline StaticEvent<> OnAspectRatioChange;  // the view shows more or less than before

  std::vector<Ref<VirtualCamera>> vCamList;
  Ref<TargetGroup> targetGroup;
  Curve lerpCurve = Curve::smooth(0, 0, 1, 1);
  Curve defaultShakeCurve{{{0, 0}, {0.5f, 1}, {1, 0}}};
  float targetAspectRatio = 16.0f / 9;
  float maxZoomOut = 5;  // size of the view that shows everything
  float maxZoomIn = 2;

  // ---- Which view; with `currentPosition` it begins where the camera is now.
  void ActivateCam(Ref<VirtualCamera> vCam, bool currentPosition);
  void DeactivateCam(Ref<VirtualCamera> vCam) { vCam->object->setActive(false); }
  void SwapToStandardCam(bool currentPosition);
  void SwapToFollowCam(Ref<Transform> followTarget, bool currentPosition);
  void SwapToGroupCam(const Transforms& group, bool currentPosition);
  void SwapToSTFollowCam(Ref<Transform> followTarget, bool currentPosition);
  void SwapToSTGroupCam(const Transforms& group, bool currentPosition);
  Ref<VirtualCamera> GetActiveCam() const { return currentActiveCam; }
  void AddToFollowGroup(Ref<Transform> member) { targetGroup->add(member); }
  void RemoveFromFollowGroup(Ref<Transform> member) { targetGroup->remove(member); }
  void ClearTargetGroup() { targetGroup->members.clear(); }
  Transforms GetTargetGroupMembers() const;
  void AddVirtualCamera(Ref<VirtualCamera> vCam) { vCamList.push_back(vCam); }
  void RemoveVirtualCamera(Ref<VirtualCamera> vCam) { std::erase(vCamList, vCam); }
  void LockFollowCamera();

  // ---- Movement and effects
  void Zoom(float zoom, float duration, Callback callback = {});  // 0: nearest, 1: everything
  void ZoomStorytime(float targetZoom, float duration, glm::vec3 anchorPos, Callback callback = {});
  void Offset(glm::vec3 offset, float time, Callback callback = {});
  void Shake(float amplitude, float frequency, float time, const Curve* curve = nullptr, Callback callback = {});
  void ScrollTo(Ref<Transform> target, Callback OnScrollEnd, float time) { ScrollTo(target->position(), std::move(OnScrollEnd), time); }
  void ScrollTo(glm::vec3 position, Callback OnScrollEnd, float time);
  void InstantMoveCamera(glm::vec3 pos);
  void SetVCamBounds(glm::vec2 deadZone);
  glm::vec2 GetVCamBounds() const;
  void RevertSTFollowCamTransposer();
  void SetFarClipPlane(float newValue);
  void EnableConfiners() { SwitchConfiners(true); }
  void DisableConfiners() { SwitchConfiners(false); }
  void InvalidateConfinerCaches();

  // ---- Places
  static glm::vec3 GetPosOnLeft();  // just outside the picture
  static glm::vec3 GetPosOnRight();
  static glm::vec2 Extents(Ref<VirtualCamera> vCam);

  Ref<CameraBrain> Brain() const { return brain; }
  glm::vec3 LastCameraPos() const { return lastCameraPos; }

  void onCreated() override;
  void onStarted() override;
  void onLate() override;
  static void describe(Type<CameraController>& type);

 private:
  static constexpr float kCarriedOver = 0.5f;  // seconds for the rest of a running zoom or offset after the view has changed
  static glm::vec3 ViewPosition() { return Camera::main()->transform->position(); }
  Ref<VirtualCamera> RigCamera() const { return brain->active(); }
  void GoAfter(View view, Ref<Transform> target);
  void Frame(View view, const Transforms& group);
  void StartZoom(float target, float duration, Callback callback);
  Routine RunZoom(float target, float duration, Callback callback);
  void ApplyZoom(float size);
  Routine RunOffset(glm::vec3 target, float duration, Callback callback);
  void ApplyOffset(glm::vec3 offset);
  Routine RunShake(float amplitude, float frequency, float duration, Curve curve, Callback callback);
  float ZoomSize(float zoom) const { return glm::mix(maxZoomIn, maxZoomOut, glm::clamp(zoom, 0.0f, 1.0f)); }
  void ResizeForScreen();
  void SwitchConfiners(bool on);

  struct CameraParams {
    float orthoSize = 5, maxZoomIn = 2, maxZoomOut = 5;
  };
  Ref<CameraBrain> brain;
  Ref<VirtualCamera> currentActiveCam;
  CameraParams originalCameraParams;
  glm::vec2 originalSTFollowDeadzone{0};
  RoutineHandle zoomRoutine, offsetRoutine, shakeRoutine;
  Ref<Transform> anchorTransform;
  float currentZoom = 5, zoomTarget = 5;
  float storyHeight = 0;  // height of the view that the story has chosen last
  glm::vec3 currentOffset{0}, offsetTarget{0};
  bool cameraResizedFlag = false, cameraResizedThisFrame = false;
  float cachedAspect = 0;
  float topPosition = 0, cachedTopPosition = 0;
  float cachedFarClipPlane = 1000;
  glm::vec3 lastCameraPos{0};
};

// Lets the player scroll the house by hand while something is carried: the view that follows the carried thing stands
// still until that thing has come back to the middle part of the picture.
class CameraHysteresis : public CameraExtension {
 public:
  void DeactivateDeadZone();
  void ActivateDeadZone();
  void onCreated() override;
  void afterStage(VirtualCamera& camera, CameraStage stage, glm::vec3& position) override;

 private:
  bool deadZoneActive = true;
  float deadZoneWidth = 0;
};

// Keeps a virtual camera at a fixed height and depth.
class LockCameraYZ : public CameraExtension {
 public:
  bool lockY = false, lockZ = false;
  float posY = 0, posZ = -10;
  void afterStage(VirtualCamera& camera, CameraStage stage, glm::vec3& position) override;
  static void describe(Type<LockCameraYZ>& type);
};

}  // namespace nibbets
