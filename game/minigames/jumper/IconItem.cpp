/*
 * Rebuilds an item's picture on each call: the old children go first, then picture, border and
 * shadow are spawned anew.
 */
#include "game/minigames/jumper/IconItem.h"

namespace nibbets::JumperV3 {

void IconItem::Show(std::shared_ptr<Sprite> sprite, std::shared_ptr<Sprite> border) {
  // The loop runs over a copy, since destroying children can change the list.
  for (auto* child : std::vector(transform->children())) destroyNow(child->object);
  itemSprite = std::move(sprite);
  const auto picture = SpawnItemSprite();
  if (hasBorder) {
    const auto around = SpawnBorderSprite(picture->transform);
    if (border) around->sprite = std::move(border);
  }
  if (hasShadow) SpawnShadowSprite();
}

}  // namespace nibbets::JumperV3
