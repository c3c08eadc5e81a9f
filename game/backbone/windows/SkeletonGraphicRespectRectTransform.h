#pragma once

#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/Prelude.h"

namespace nibbets {

// Scales a skeleton in the interface with its rectangle on every shape of screen. The scale is measured against a
// reference: the size of a rectangle, and the skeleton's scale in it.
class SkeletonGraphicRespectRectTransform : public Component {
 public:
  Ref<SkeletonGraphic> skeletonGraphic;
  bool m_preserveAspectRatio = true;
  bool m_SetToSetupPoseWhenScaling = false;
  Rect m_initialRectWithBounds;
  glm::vec2 m_initialSkeletonScale{0};

  bool RespectRectTranform();
  // Fits the rectangle to what the skeleton shows now, and makes both the reference.
  bool CacheRectTransformWithBounds();
  static glm::vec2 PreserveAspectRatio(const Rect& rect, const Rect& reference);
  void SetScale(float x, float y);
  void Initialize(bool overwrite);

  void onCreated() override;
  void onStarted() override { Initialize(false); }
  void onFrame() override { RespectRectTranform(); }
  static void describe(Type<SkeletonGraphicRespectRectTransform>& type);

 private:
  void CacheSize();
  static bool MatchRectTransformWithBounds_lowVersionCompatablity(SkeletonGraphic& graphic);

  bool m_isInitialized = false;
};

}  // namespace nibbets
