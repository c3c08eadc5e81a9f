#pragma once

#include "game/minigames/jumper/PlatformItem.h"

namespace nibbets::JumperV3 {

// An item that is a single picture, chosen each time the item is put on a leaf.
class IconItem : public PlatformItem {
 public:
  static void describe(Type<IconItem>& type) { type.base<PlatformItem>(); }

 protected:
  using PlatformItem::PlatformItem;
  void Show(std::shared_ptr<Sprite> sprite, std::shared_ptr<Sprite> border = {});
};

}  // namespace nibbets::JumperV3
