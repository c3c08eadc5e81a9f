#pragma once

#include "engine/draw/SpriteRenderer.h"

namespace engine {

// A sliced picture whose middle is repeated instead of stretched, as bricks and planks are: in as many whole pieces
// as fit.
class TiledRenderer : public SpriteRenderer {
 public:
  TiledRenderer() { sliced = true; }
  void draw(DrawList& list) override;
  static void describe(Type<TiledRenderer>& type) { type.base<SpriteRenderer>(); }
};

}  // namespace engine
