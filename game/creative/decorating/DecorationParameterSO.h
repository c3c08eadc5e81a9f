#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

// A pattern for a surface of the house. Its class says which kind of surface it is for.
class DecorationParameterSO : public DataAsset {
 public:
  std::string tag;  // players' choices are saved by it, so it stays for ever; its name, if it has none, without "|" and ";"
  std::shared_ptr<Sprite> sprite;
  std::shared_ptr<Texture> texture;
  glm::vec2 swatchAt{0.5f};  // where the piece lies that buttons show: from its lower left corner (0, 0) to the upper right one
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
