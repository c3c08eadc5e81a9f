#pragma once

#include "engine/skeleton/Skeletal.h"
#include "engine/ui/Graphic.h"

namespace engine {

// A skeleton in the interface, drawn in its canvas's order: a present in the hatching view, a creature beside a text.
// One unit of the skeleton is as long as 100 of the canvas.
class SkeletonGraphic : public Graphic, public Skeletal {
 public:
  static constexpr float kUnit = 100;

  Component& component() override { return *this; }
  float unitsPerBoneUnit() const override { return kUnit; }

  // The component's rectangle with all edges on whole pixels of the screen.
  Rect pixelRect() const;
  // The drawn shape, in the object's own space. `rebuildMesh` applies what was changed by hand since the last frame.
  void rebuildMesh();
  int vertexCount() const;
  Rect meshBounds() const;

  void paint(DrawList& list, SortKey key) override;

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<SkeletonGraphic>& type);
};

}  // namespace engine
