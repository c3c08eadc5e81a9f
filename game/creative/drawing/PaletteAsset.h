#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

enum class PaletteType { Color = 0, Effect = 1, Frame = 2 };

// Colours and patterns to paint with, or frames to put around a picture. Groups are unlocked as a whole.
class PaletteAsset : public DataAsset {
 public:
  struct ColorsGroup {
    std::vector<glm::vec4> colors;
    bool adLocked = false;
    static void describe(Type<ColorsGroup>& type) { type.field("colors", &ColorsGroup::colors).field("adLocked", &ColorsGroup::adLocked); }
  };
  struct EffectsGroup {
    std::vector<std::shared_ptr<Material>> effects;
    bool adLocked = false;
    static void describe(Type<EffectsGroup>& type) { type.field("effects", &EffectsGroup::effects).field("adLocked", &EffectsGroup::adLocked); }
  };
  struct Frame {
    std::shared_ptr<Sprite> previewSprite;
    std::shared_ptr<Sprite> slicedSprite;
    bool adLocked = false;
    static void describe(Type<Frame>& type) {
      type.field("previewSprite", &Frame::previewSprite).field("slicedSprite", &Frame::slicedSprite).field("adLocked", &Frame::adLocked);
    }
  };

  PaletteType paletteType = PaletteType::Color;
  std::vector<ColorsGroup> colors;
  std::vector<EffectsGroup> effects;
  std::vector<Frame> frames;  // a framed picture begins with one of the first two

  static void describe(Type<PaletteAsset>& type) {
    type.field("kind", &PaletteAsset::paletteType).field("colors", &PaletteAsset::colors);
    type.field("effects", &PaletteAsset::effects).field("frames", &PaletteAsset::frames);
  }
};

}  // namespace nibbets
