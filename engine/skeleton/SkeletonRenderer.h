/*
 * Joins Renderer and Skeletal in one object, which component() returns as itself. The colour kept
 * here is multiplied by the material's at each draw.
 */
#pragma once

#include "engine/draw/Renderer.h"
#include "engine/skeleton/Skeletal.h"

namespace engine {

// Draws a skeleton in the world: creatures, eggs, machines.
class SkeletonRenderer : public Renderer, public Skeletal {
 public:
  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  Bounds bounds() const override;
  void draw(DrawList& list) override;
  Component& component() override { return *this; }

  void onCreated() override;
  void onEnabled() override;
  void onDisabled() override;
  static void describe(Type<SkeletonRenderer>& type);

 private:
  // All four parts are 1, so multiplying by it changes nothing.
  glm::vec4 colour_{1};
};

}  // namespace engine
