#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"
#include "game/progression/albums/StickerParameterSO.h"

namespace nibbets {

// A place in the album where one sticker can be seen.
class StickerBase : public Component {
 public:
  Ref<Image> stickerSlot;

  virtual void SetSticker(Ref<StickerParameterSO> sticker) { stickerObject = sticker; }
  Ref<StickerParameterSO> GetSticker() const { return stickerObject; }

  static void describe(Type<StickerBase>& type) { type.field("stickerSlot", &StickerBase::stickerSlot); }

 protected:
  Ref<StickerParameterSO> stickerObject;
};

}  // namespace nibbets
