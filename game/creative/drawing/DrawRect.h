#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "framework/Prelude.h"

namespace nibbets {

// One dab of paint. It lies before the picture just long enough to be painted into it, and is used again then.
class DrawRect : public Component {
 public:
  Ref<SpriteRenderer> spriteRenderer;

  void ReleaseFromPoolAfter(float seconds);

  void onFrame() override;
  static void describe(Type<DrawRect>& type) { type.field("spriteRenderer", &DrawRect::spriteRenderer); }

 private:
  bool check = false;
  float time = 0;  // that is left
};

}  // namespace nibbets
