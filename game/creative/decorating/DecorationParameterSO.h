#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// A pattern for a surface of the house. Its class says which kind of surface it is for.
class DecorationParameterSO : public DataAsset {
 public:
  std::string tag;  // names the pattern in saves, so it must never change, nor contain "|" or ";"; by default the asset's name
  std::shared_ptr<Sprite> sprite;
  std::shared_ptr<Texture> texture;
  glm::vec2 swatchAt{0.5f};  // which piece of the picture buttons show: (0, 0) is the lower left corner, (1, 1) the upper right
  bool adLocked = false;

  std::shared_ptr<Sprite> Swatch() const;

  void onValidate() override {
    if (tag.empty()) tag = name;
  }
  static void describe(Type<DecorationParameterSO>& type) {
    using P = DecorationParameterSO;
    type.field("tag", &P::tag).field("sprite", &P::sprite).field("texture", &P::texture).field("adLocked", &P::adLocked);
    type.field("swatchAt", &P::swatchAt);
  }
};

}  // namespace nibbets
