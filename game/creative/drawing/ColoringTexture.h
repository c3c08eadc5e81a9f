#pragma once

#include "game/creative/drawing/ColoringPart.h"

namespace nibbets {

// A picture that can be seen only where its mask is painted.
class ColoringTexture : public Component {
 public:
  std::shared_ptr<Texture> texture;
  std::shared_ptr<RenderTexture> maskTexture;
  Ref<MeshRenderer> rend;

  void UpdateMaskTexture(int width, int height);  // a new one, on which nothing is painted
  void SetUpImage(Ref<ColoringPart> part);        // lies over the part from now on

  void onStarted() override;
  static void describe(Type<ColoringTexture>& type) { type.field("texture", &ColoringTexture::texture).field("rend", &ColoringTexture::rend); }
};

}  // namespace nibbets
