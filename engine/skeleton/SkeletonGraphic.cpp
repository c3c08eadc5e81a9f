/*
 * Shows a skeleton as a part of the interface. It is created together with the component, advances
 * with the other skeletons while the component is enabled, and is drawn through the component's
 * transform, enlarged by `kUnit`. Both `paint` and `rebuildMesh` first repair a pose that was
 * reset after this frame's advance.
 */
#include "engine/skeleton/SkeletonGraphic.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/data/Resources.h"
#include "engine/ui/Canvas.h"

namespace engine {

void SkeletonGraphic::describe(Type<SkeletonGraphic>& type) {
  type.base<Graphic>()
      .field("skeleton", &SkeletonGraphic::data)
      .field("skin", &SkeletonGraphic::initialSkin)
      .field("animation", &SkeletonGraphic::startingAnimation)
      .field("loops", &SkeletonGraphic::startsLooping);
}

void SkeletonGraphic::onCreated() {
  Graphic::onCreated();
  initialise();
}

void SkeletonGraphic::onEnabled() { joinFrames(); }
void SkeletonGraphic::onDisabled() { leaveFrames(); }

Rect SkeletonGraphic::pixelRect() const {
  const auto sheet = canvas();
  const float pixels = sheet ? sheet->outermost().scaleFactor() : 1;
  const auto area = rect().rect();
  // Rounds in screen pixels and goes back to canvas units: with a factor of 2 an edge at 10.3 lies
  // at 20.6 pixels, is moved to 21 and comes back as 10.5.
  return Rect::between(glm::round(area.lower() * pixels) / pixels, glm::round(area.upper() * pixels) / pixels);
}

void SkeletonGraphic::rebuildMesh() {
  repairPose();
  // `repairPose` does nothing while the pose is intact, so bones that were moved by hand need this
  // update of their own.
  updateWorld();
}

int SkeletonGraphic::vertexCount() const { return skeleton() ? 4 * skeleton()->pictureCount() : 0; }

Rect SkeletonGraphic::meshBounds() const {
  const auto bounds = skeleton() ? skeleton()->bounds() : Rect{};
  return {bounds.x * kUnit, bounds.y * kUnit, bounds.width * kUnit, bounds.height * kUnit};
}

void SkeletonGraphic::paint(DrawList& list, SortKey key) {
  if (!skeleton()) return;
  repairPose();
  skeleton()->draw(list, key, glm::scale(transform->worldMatrix(), {kUnit, kUnit, 1}), shownColour(), material().get());
}

}  // namespace engine
