#pragma once

#include "framework/Prelude.h"

namespace nibbets {

// A present with a sticker for the album, lying in the house.
class StickerBox : public Component {
 public:
  void StartDropAnimation() { transform->setLocalScale(1); }
};

}  // namespace nibbets
