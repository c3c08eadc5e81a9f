#pragma once

#include "engine/ui/Image.h"
#include "framework/Prelude.h"

namespace nibbets {

// Shows the picture of an item that the player has to give.
class RequireItemUI : public Component {
 public:
  Ref<Image> itemImage;

  void SetItemImage(std::shared_ptr<Sprite> sprite) { itemImage->setSprite(std::move(sprite)); }

  static void describe(Type<RequireItemUI>& type) { type.field("itemImage", &RequireItemUI::itemImage); }
};

}  // namespace nibbets
