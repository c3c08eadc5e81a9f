#pragma once

#include "engine/core/Event.h"
#include "engine/draw/PaintedSurface.h"
#include "engine/draw/Renderer.h"

namespace engine {

// A surface with any corners, such as a tilted floor; at first a square of one unit. Call `rebuild` after changing
// corners.
class MeshRenderer : public Renderer {
 public:
  struct Corner {
    glm::vec3 position{0};
    glm::vec2 uv{0};
    static void describe(Type<Corner>& type);
  };
  std::vector<Corner> corners{{{-0.5f, -0.5f, 0}, {0, 0}}, {{0.5f, -0.5f, 0}, {1, 0}}, {{0.5f, 0.5f, 0}, {1, 1}}, {{-0.5f, 0.5f, 0}, {0, 1}}};
  std::vector<int> triangles{0, 1, 2, 0, 2, 3};

  // Tells components that follow the surface, such as its collider.
  void rebuild() { rebuilt(); }
  Event<> rebuilt;

  glm::vec4 colour() const override { return colour_; }
  void setColour(glm::vec4 colour) override { colour_ = colour; }
  Bounds bounds() const override;
  void draw(DrawList& list) override;
  void onBecameInvisible() override { painted_.forget(); }
  static void describe(Type<MeshRenderer>& type);

 private:
  glm::vec4 colour_{1};
  PaintedSurface painted_;
};

}  // namespace engine
