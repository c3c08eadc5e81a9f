#pragma once

#include "engine/draw/Sprite.h"
#include "engine/scene/DataAsset.h"
#include "framework/Prelude.h"

namespace nibbets {

struct StickerInfo {
  std::shared_ptr<Sprite> sprite;
  bool adLocked = false;  // a locked sticker can be seen, but not taken

  static void describe(Type<StickerInfo>& type) { type.field("sprite", &StickerInfo::sprite).field("adLocked", &StickerInfo::adLocked); }
};

// All stickers that can be put on a hat.
class StickersAsset : public DataAsset {
 public:
  std::vector<StickerInfo> stickers;
  static void describe(Type<StickersAsset>& type) { type.field("stickers", &StickersAsset::stickers); }
};

}  // namespace nibbets
