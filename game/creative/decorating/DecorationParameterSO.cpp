#include "game/creative/decorating/DecorationParameterSO.h"

#include <algorithm>

namespace nibbets {

// Cuts a square piece out of the pattern's picture, small enough that a child can tell on a button what is on it.
std::shared_ptr<Sprite> DecorationParameterSO::Swatch() const {
  constexpr float kMost = 320;  // pixels
  if (!sprite) return nullptr;
  const float side = std::min({sprite->rect.width, sprite->rect.height, kMost});
  const auto corner = sprite->rect.lower() + (sprite->rect.size() - side) * swatchAt;
  return std::make_shared<Sprite>(sprite->texture, Rect{corner.x, corner.y, side, side});
}

}  // namespace nibbets
