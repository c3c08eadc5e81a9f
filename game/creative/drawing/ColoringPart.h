#pragma once

#include "engine/draw/MeshRenderer.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/RenderTexture.h"
#include "framework/Prelude.h"

namespace nibbets {

// One surface of a picture that takes paint, such as a cat's ear: white, with its lines, and clear around it. The paint lies in
// a layer of its own below the lines, and shows only where the part is not clear.
class ColoringPart : public Component {
 public:
  static constexpr float PIXELS_PER_UNIT = Sprite::kPixelsPerUnit;

  std::string picture;               // the file with the lines, read when the part is made
  std::shared_ptr<Texture> texture;  // the lines
  Ref<MeshRenderer> rend;
  std::shared_ptr<RenderTexture> rt;   // the paint
  std::shared_ptr<RenderTexture> rt2;  // where particles may be seen
  bool customScale = false;
  Ref<ParticleSystem> particlesRend;

  void onCreated() override;
  void onStarted() override;
  void ShowPaint();  // called at the first stroke: until then only the lines are shown
  static void describe(Type<ColoringPart>& type);

 private:
  void ShowParticles();
};

}  // namespace nibbets
