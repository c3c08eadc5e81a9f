#pragma once

#include "game/creative/drawing/ColoringPart.h"

namespace nibbets {

// A picture that can be seen only where its mask is painted.
class ColoringTexture : public Component {
 public:
  std::shared_ptr<Texture> texture;
  std::shared_ptr<RenderTexture> maskTexture;
  Ref<MeshRenderer> rend;

  void UpdateMaskTexture(int width, int height);  // makes a new, empty mask
  void SetUpImage(Ref<ColoringPart> part);        // puts the picture over the part

  void onStarted() override;
  static void describe(Type<ColoringTexture>& type) { type.field("texture", &ColoringTexture::texture).field("rend", &ColoringTexture::rend); }
};

}  // namespace nibbets
