#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// One dab of paint. It lies in front of the picture until the draw camera has painted it there, and then goes back to the pool.
class DrawRect : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;

  void ReleaseFromPoolAfter(float seconds);

  void onFrame() override;
  static void describe(Type<DrawRect>& type) { type.field("spriteRenderer", &DrawRect::spriteRenderer); }

 private:
  bool check = false;
  float time = 0;  // seconds left
};

}  // namespace nibbets
