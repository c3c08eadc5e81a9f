/*
 * Hands a skeleton's box and pictures to the world's drawing. Creation calls initialise();
 * enabling and disabling then join and leave the frames. Both bounds() and draw() allow for there
 * being no skeleton.
 */
#include "engine/skeleton/SkeletonRenderer.h"

#include "engine/data/Resources.h"

namespace engine {

void SkeletonRenderer::describe(Type<SkeletonRenderer>& type) {
  type.base<Renderer>()
      .field("skeleton", &SkeletonRenderer::data)
      .field("skin", &SkeletonRenderer::initialSkin)
      .field("animation", &SkeletonRenderer::startingAnimation)
      .field("loops", &SkeletonRenderer::startsLooping)
      .property("colour", &SkeletonRenderer::colour, &SkeletonRenderer::setColour);
}

void SkeletonRenderer::onCreated() { initialise(); }

void SkeletonRenderer::onEnabled() { joinFrames(); }

void SkeletonRenderer::onDisabled() {
  leaveFrames();
  Renderer::onDisabled();
}

Bounds SkeletonRenderer::bounds() const {
  const auto place = transform->position();
  const auto rect = skeleton() ? skeleton()->bounds() : Rect{};
  // Only a rect flat both ways shrinks to a point: one of 3 by 0 still gets its box.
  if (rect.width <= 0 && rect.height <= 0) return {place, place};
  // All four corners count: turned by 45 degrees, the lower and upper corners of a square share
  // one x, and alone would give no width.
  Bounds bounds{transform->toWorld({rect.lower(), 0}), transform->toWorld({rect.lower(), 0})};
  for (auto corner : {glm::vec2(1, 0), glm::vec2(0, 1), glm::vec2(1, 1)}) bounds.include(transform->toWorld({rect.at(corner), 0}));
  return bounds;
}

void SkeletonRenderer::draw(DrawList& list) {
  if (!skeleton()) return;
  repairPose();
  skeleton()->draw(list, sortKey(), transform->worldMatrix(), colour_ * materialColour(), drawnMaterial());
}

}  // namespace engine
