/*
 * Each frame the rectangle's present size is divided by the reference size, and the quotient,
 * times the reference scale, becomes the skeleton's scale. The reference is taken in one go: the
 * scale is put back to 1, the rectangle is shaped around the mesh, and then both are stored. As
 * long as the reference is zero, the frames leave the skeleton alone.
 */
#include "game/backbone/windows/SkeletonGraphicRespectRectTransform.h"

#include "engine/ui/UiRect.h"

namespace nibbets {

void SkeletonGraphicRespectRectTransform::onCreated() {
  if (!skeletonGraphic) skeletonGraphic = object->get<SkeletonGraphic>();
}

void SkeletonGraphicRespectRectTransform::Initialize(bool overwrite) {
  if (m_isInitialized && !overwrite) return;
  skeletonGraphic->initialise(false);
  m_isInitialized = true;
}

// ---- Fitting

bool SkeletonGraphicRespectRectTransform::RespectRectTranform() {
  const auto rect = skeletonGraphic->pixelRect();
  const auto reference = m_initialRectWithBounds.size();
  if (rect.size() == glm::vec2(0) || reference == glm::vec2(0) || m_initialSkeletonScale == glm::vec2(0)) return false;
  const auto size = m_preserveAspectRatio ? PreserveAspectRatio(rect, m_initialRectWithBounds) : rect.size();
  const auto scale = size / reference * m_initialSkeletonScale;
  SetScale(scale.x, scale.y);
  return true;
}

// Gives the largest size with the reference's proportions that fits into `rect`. With a reference
// of 200 by 100 and a `rect` of 300 by 300, 2 is more than 1, so the width decides: 300 by 150,
// which is 1.5 times the reference on both axes.
glm::vec2 SkeletonGraphicRespectRectTransform::PreserveAspectRatio(const Rect& rect, const Rect& reference) {
  const float wanted = reference.width / reference.height;
  if (wanted > rect.width / rect.height) return {rect.width, rect.width / wanted};
  return {wanted * rect.height, rect.height};
}

void SkeletonGraphicRespectRectTransform::SetScale(float x, float y) {
  if (!skeletonGraphic->skeleton()) return;
  skeletonGraphic->setSkeletonScale({x, y});
  if (m_SetToSetupPoseWhenScaling) skeletonGraphic->skeleton()->setToSetUpPose();
  skeletonGraphic->updateWorld();
}

// ---- The reference

bool SkeletonGraphicRespectRectTransform::CacheRectTransformWithBounds() {
  SetScale(1, 1);
  if (!MatchRectTransformWithBounds_lowVersionCompatablity(*skeletonGraphic)) return false;
  CacheSize();
  return true;
}

// Needs a skeleton, which the matching before it has made sure of.
void SkeletonGraphicRespectRectTransform::CacheSize() {
  m_initialRectWithBounds = skeletonGraphic->pixelRect();
  m_initialSkeletonScale = skeletonGraphic->skeleton()->scale;
}

bool SkeletonGraphicRespectRectTransform::MatchRectTransformWithBounds_lowVersionCompatablity(SkeletonGraphic& graphic) {
  if (!graphic.skeleton()) return false;
  graphic.rebuildMesh();
  const auto rect = UiRect::of(graphic.object);
  if (graphic.vertexCount() == 0) {
    rect->setSize({50, 50});
    rect->setPivot({0.5f, 0.5f});
    return false;
  }
  const auto seen = graphic.meshBounds();
  rect->setSize(seen.size());
  // With bounds from -20 to 80 on one axis, the size is 100 and the centre 30, so the pivot is
  // 0.2: the origin lies 20 from the edge.
  rect->setPivot(glm::vec2(0.5f) - seen.center() / seen.size());
  return true;
}

void SkeletonGraphicRespectRectTransform::describe(Type<SkeletonGraphicRespectRectTransform>& type) {
  using Self = SkeletonGraphicRespectRectTransform;
  type.field("skeletonGraphic", &Self::skeletonGraphic).field("preserveAspectRatio", &Self::m_preserveAspectRatio);
  type.field("setToSetupPoseWhenScaling", &Self::m_SetToSetupPoseWhenScaling);
  type.field("initialRectWithBounds", &Self::m_initialRectWithBounds).field("initialSkeletonScale", &Self::m_initialSkeletonScale);
}

}  // namespace nibbets
