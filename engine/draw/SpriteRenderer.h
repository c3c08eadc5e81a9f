#pragma once

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"

namespace engine {

// A picture in the world. A sliced picture keeps its border and fills `size`.
class SpriteRenderer : public Renderer {
 public:
  std::shared_ptr<Sprite> sprite;
  bool sliced = false;
  glm::vec2 size{1};  // in units, when sliced
  bool flipX = false, flipY = false;

  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }

  Bounds bounds() const override;
  void draw(DrawList& list) override;
  static void describe(Type<SpriteRenderer>& type);

 private:
  Rect localRect() const;
  void drawDeformed(DrawList& list, Rect rect, Rect part, glm::vec4 tint);
  void drawSliced(DrawList& list, Rect rect, glm::vec4 tint);
  glm::vec4 colour_{1};
};

// One side of a picture that is cut into nine parts, whose outer ones keep their width when it is stretched: the four
// positions along the side, and where they lie in the picture. A side too short for both borders shares its length
// between them.
struct SlicedSide {
  float at[4];
  float uv[4];
  SlicedSide(float start, float length, float lowerBorder, float upperBorder, float uvStart, float uvLength, float pixels);
};

}  // namespace engine
